using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using SkiaSharp;

namespace Quellin.Rig;

/// <summary>Does what the table on the screen asks for, with the pointer.</summary>
public sealed class TablePlayer(Client client, Random dice)
{
    const int Thinking = 8; // glances for trump and rank: such choices are rare, and troubles have to meet them

    static readonly SKPoint[] Spots = [new(14, 50), new(14, 130), new(60, 20), new(60, 90), new(110, 50)];

    Card? lifted, played;
    int thought;

    /// <summary>Outbids the others, or passes whenever he may. Null: now this, now that.</summary>
    public bool? IsBold { get; set; }

    /// <summary>The card that was played with the last press, if one was. It is told once.</summary>
    public Card? TakePlayed() => Interlocked.Exchange(ref played, null);

    /// <summary>Any that is offered to a watcher.</summary>
    public bool TakeSeat() => client.All<DrawnButton>().Where(button => button.Name == "Sit").MinBy(_ => dice.Next()) is { } seat && Tap(seat);

    /// <summary>One step of an answer, if there is something to answer.</summary>
    /// <returns>False if nothing is asked, or nothing can be reached.</returns>
    public bool Act()
    {
        if (!IsReading && !client.Dismiss()) return true;
        if (client.Find<ChoicePanel>(panel => panel.IsOpen) is { } panel) return panel switch
        {
            AuctionPanel auction => Bid(auction),
            KittyPanel => client.TryPress("Discard") || TapAny(ScreenState.Held(client).Where(card => !card.isInKittyPanel)),
            _ => ++thought % Thinking > 0 || Choose(panel)
        };
        return IsOnTurn && TapAny(ScreenState.Playable(client));
    }

    /// <summary>He closes the scoreboard when he has seen enough. At a practice table nothing goes on before.</summary>
    bool IsReading => client.Find<RoundResultController>() != null && dice.Next(16) > 0;

    /// <summary>The ring round the own picture runs.</summary>
    bool IsOnTurn => client.Find<PlayerView>(seat => seat.profilePosition == 0)?.Find<SeatRing>() is { Awake: true };

    bool Bid(AuctionPanel panel)
    {
        if (!(IsBold ?? dice.Next(3) == 0) && client.TryPress("Pass")) return true;
        var amounts = panel.Children.OfType<DrawnToggle>().Where(key => key.InUse).ToList();
        if (amounts.Count > 0) Tap(amounts[0]); // the least bid that counts
        foreach (var rule in panel.Children.OfType<DrawnToggle>().Where(key => key.InUse).Reverse().Take(dice.Next(1, 4))) Tap(rule);
        return Tap(panel.Children.OfType<Button>().Last());
    }

    // The last answer of each kind, and then the button.
    bool Choose(ChoicePanel panel)
    {
        foreach (var key in panel.Children.OfType<DrawnToggle>().OrderBy(_ => dice.Next())) Tap(key);
        var keys = panel.Children.OfType<Control>().Where(key => key is not DrawnToggle).ToArray();
        return Tap(keys[dice.Next(keys.Length)]);
    }

    // The first press lifts a card, the second one plays it.
    bool TapAny(IEnumerable<Card> cards)
    {
        var all = cards.ToList();
        if (all.Count == 0) return false;
        var before = all.Find(card => card.Lift > 40 || card == lifted);
        lifted = before == null ? all[dice.Next(all.Count)] : null;
        if (lifted != null) return Tap(lifted);
        played = Tap(before!) ? before : null;
        return played != null;
    }

    bool Tap(Node node) => node is Card ? client.TryPress(node, Spots) : client.TryPress(node);
}

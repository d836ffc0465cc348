using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using SkiaSharp;

namespace Quellin.Rig;

/// <summary>Plays at the table on the screen with the pointer.</summary>
public sealed class TablePlayer(Client client, Random dice)
{
    const int Thinking = 8; // frames before a trump or rank rule is chosen, so that tests can interrupt these rare moments

    static readonly SKPoint[] Spots = [new(14, 50), new(14, 130), new(60, 20), new(60, 90), new(110, 50)];

    Card? played;
    int thought;

    /// <summary>Whether the player outbids the others or always passes if possible. Null means a random choice.</summary>
    public bool? IsBold { get; set; }

    /// <summary>Returns the card that was played by the last click, once.</summary>
    public Card? TakePlayed() => Interlocked.Exchange(ref played, null);

    /// <summary>Takes a random seat of those that are offered to a spectator.</summary>
    public bool TakeSeat() => client.All<DrawnButton>().Where(button => button.Name == "Sit").MinBy(_ => dice.Next()) is { } seat && Tap(seat);

    /// <summary>Does the next step of an answer, if the table asks for one.</summary>
    /// <returns>False if there is no question or nothing can be clicked.</returns>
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

    /// <summary>The player reads the scoreboard for a while. A practice table continues only after he has closed it.</summary>
    bool IsReading => client.Find<RoundResultController>() != null && dice.Next(16) > 0;

    /// <summary>The countdown at the player's own picture is running.</summary>
    bool IsOnTurn => client.Find<PlayerView>(seat => seat.profilePosition == 0)?.Find<SeatRing>() is { Awake: true };

    bool Bid(AuctionPanel panel)
    {
        if (!(IsBold ?? dice.Next(3) == 0) && client.TryPress("Pass")) return true;
        var amounts = panel.Children.OfType<DrawnToggle>().Where(key => key.InUse).ToList();
        if (amounts.Count > 0) Tap(amounts[0]); // the lowest valid bid
        foreach (var rule in panel.Children.OfType<DrawnToggle>().Where(key => key.InUse).Reverse().Take(dice.Next(1, 4))) Tap(rule);
        return Tap(panel.Children.OfType<Button>().Last());
    }

    // Selects the last option of each group, then clicks the button.
    bool Choose(ChoicePanel panel)
    {
        foreach (var key in panel.Children.OfType<DrawnToggle>().OrderBy(_ => dice.Next())) Tap(key);
        var keys = panel.Children.OfType<Control>().Where(key => key is not DrawnToggle).ToArray();
        return Tap(keys[dice.Next(keys.Length)]);
    }

    // The first click raises a card, the second one plays it.
    bool TapAny(IEnumerable<Card> cards)
    {
        var all = cards.ToList();
        if (all.Count == 0) return false;
        if (all.Find(card => card.Lift > 40) is not { } raised) return Tap(all[dice.Next(all.Count)]);
        played = Tap(raised) ? raised : null;
        return played != null;
    }

    bool Tap(Node node) => node is Card ? client.TryPress(node, Spots) : client.TryPress(node);
}

/*
 * Turns the nodes of a table into a dictionary of short texts, so that its state can be checked
 * without looking at pictures. Of collects the facts about the whole table and then lets AddSeat
 * add those of each PlayerView, with the seat's number in the key. Cards are named by NameOf, and
 * Held and Playable also tell TablePlayer which cards it can click. If a node is missing, its fact
 * is usually an empty text rather than a missing key.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Rig;

/// <summary>The state of a table as it is visible on the screen. Seats are counted clockwise, beginning with the viewer.</summary>
public static class ScreenState
{
    /// <summary>A card that lies face down.</summary>
    public const string Hidden = "??";

    /// <summary>
    /// The enum value is the index: suit 4 and rank 12 give "hQ". Zero for both gives "??", the
    /// same as Hidden.
    /// </summary>
    const string Suits = "?cdshj", Ranks = "?A23456789TJQKLB"; // in the order of the cards' enums

    public static Dictionary<string, string> Of(Client client)
    {
        // Join sorts the cards, so their order on the screen is lost here, while the scores stay
        // from left to right.
        var facts = new Dictionary<string, string>
        {
            ["hand"] = Join(Held(client).Select(NameOf)),
            ["playable"] = Join(Playable(client).Select(NameOf)),
            ["put away"] = Join(Held(client).Where(card => card.isInKittyPanel).Select(NameOf)),
            ["kitty"] = $"{client.All<Card>().Count(card => card.Parent!.Parent is CardDealController)}",
            ["trick"] = Join(client.Find<Pile>()?.Children.OfType<Card>().Select(card => $"{SeatOf(card)}:{NameOf(card)}") ?? []),
            ["trump"] = client.Find<HeaderScoreController>() is { } header ? $"{header.Trump}" : "",
            ["scores"] = string.Join(' ', client.Find<HeaderScoreController>()?.Scores.OrderBy(score => score.Middle.X).Select(score => score.Text) ?? []),
            ["panel"] = client.Find<ChoicePanel>(panel => panel.IsOpen)?.GetType().Name ?? "",
        };
        foreach (var seat in client.All<PlayerView>()) AddSeat(facts, client, seat);
        return facts;
    }

    /// <summary>From left to right.</summary>
    public static IEnumerable<Card> Held(Client client) =>
        client.Find<Hand>()?.Children.OfType<Card>().OrderBy(card => card.Middle.X) ?? Enumerable.Empty<Card>();

    /// <summary>All other cards are greyed out.</summary>
    public static IEnumerable<Card> Playable(Client client) => Held(client).Where(card => card.Tint == SkiaSharp.SKColors.White);

    public static string NameOf(KeltraCard card) => $"{Suits[(int)card.Suit]}{Ranks[(int)card.Rank]}";

    /// <summary>Sorts the names, so that their order doesn't matter.</summary>
    public static string Join(IEnumerable<string> names) => string.Join(' ', names.Order(StringComparer.Ordinal));

    static void AddSeat(Dictionary<string, string> facts, Client client, PlayerView view)
    {
        int seat = (int)view.profilePosition;
        facts[$"name {seat}"] = view.Find<SeatPlate>() is { Awake: true } plate ? plate.UserName : "";
        facts[$"tricks {seat}"] = $"{view.Find<TrickCounter>()?.Tricks}";
        // A PracticeRing only has to be awake; another SeatRing must also have seconds left.
        facts[$"turn {seat}"] = $"{view.Find<SeatRing>() is { Awake: true, Seconds: > 0 } or PracticeRing { Awake: true }}";
        // Only the last word is kept, and a single word stays whole.
        facts[$"bid {seat}"] = view.Find<BidIndicator>() is { Awake: true } tag ? tag.Text.Split(' ')[^1] : "";
        facts[$"chips {seat}"] = view.Find<SeatChips>() is { Awake: true } chips ? chips.Text : "";
        // The key is missing unless the only token is awake and less than 70 from a seat's middle.
        if (client.Find<DealerToken>()?.Children is [{ Awake: true } token] && Distance(token, view) < 70) facts["dealer"] = $"{seat}";
    }

    static float Distance(Node one, Node other) => SkiaSharp.SKPoint.Distance(one.Middle, other.Middle);

    /// <summary>
    /// The first match wins, so X is decided before Y: (-60, 40) is seat 1, (0, 40) seat 2 and (0,
    /// 0) seat 0.
    /// </summary>
    static int SeatOf(Card card) => card.Position switch { { X: < -50 } => 1, { X: > 50 } => 3, { Y: > 30 } => 2, _ => 0 };
}

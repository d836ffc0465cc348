/*
 * Runs a table without a server: a test passes Response objects to Tell, which dispatches them as
 * if they had been received, and Run lets the screen catch up. The constructor prepares the user
 * and the room first and then joins, so a new table is already seated and four seconds old. The
 * string properties read the cards and panels from the scene, not from the model, and sort card
 * names so that tests can compare them as plain text.
 */
using static Quellin.Game.Tests.CardTable;

namespace Quellin.Game.Tests;

/// <summary>A complete table whose server messages are sent by the test. It is seen from seat 0.</summary>
sealed class ToldTable : OfflineGame
{
    public const string Dozen = "d2 d3 d4 c2 c3 c4 h2 h3 h4 s2 s3 s4";

    const int Own = 1001;

    public ToldTable(GameType type = GameType.Quellin, bool watches = false)
    {
        // The results of these two calls aren't used; the objects only have to exist before the
        // first message arrives.
        Get<ResponseFactory>();
        Get<AppPauseResumeTracker>();
        Get<UserModel>().user.uid = $"{Own}";
        Get<LobbyModel>().SetRooms([new() { roomID = 1, gameType = type }], level: 1);
        Get<GameDataUpdateRequestSignal>().Add(() => Doubts++);
        // Added before Join so that the first joining leads to the table. AddOnce drops the
        // handler afterwards, so a later JoinTableResponse doesn't enter the scene again.
        Get<JoinTableSignal>().AddOnce(Get<KeltraDirector>().GoToTable);
        Join(watches);
    }

    /// <summary>How often the state of the whole table was requested.</summary>
    public int Doubts { get; private set; }

    public string Held => Names(All<Hand>().Single());
    public string Trick => Names(All<Pile>().Single());
    public string Tricks => string.Join(' ', All<TrickCounter>().Select(counter => counter.Tricks));
    /// <summary>
    /// SingleOrDefault throws if two panels are open, so each reading also checks that there is at
    /// most one.
    /// </summary>
    public string Panel => All<ChoicePanel>().SingleOrDefault(panel => panel.IsOpen)?.GetType().Name ?? "";

    /// <summary>The seat whose countdown is running.</summary>
    public int? Turn => (int?)All<PlayerView>().SingleOrDefault(seat => seat.Find<SeatRing>()!.Awake)?.profilePosition;

    public static TablePlayerBasicInfoPrint Person(int id, long chips = 500) => new() { UserId = id, FirstName = $"Guest{id}", Chips = chips };

    /// <summary>
    /// Without an argument the hand is Dozen; an explicit null gives an empty hand.
    /// </summary>
    public static UpdatedUserHandResponse Deal(string? hand = Dozen, int round = 1, int trump = 0) =>
        new() { hand = hand == null ? [] : Ids(hand), round = round, dealerPosition = 3, trump = trump };

    public static NextUserResponse Next(int seat, string? allowed = null) =>
        new() { position = seat, time = 15, turnNumber = 1, possibleCards = allowed == null ? [] : Ids(allowed) };

    /// <summary>Questions and answers for a card of each seat, from seat 0 on.</summary>
    public static Response[] Cards(string cards) => [.. Ids(cards)
        .SelectMany((card, seat) => new Response[] { Next(seat, CardsHelper.GetName(card)), new ThrowCardResponse { position = seat, cardID = card } })];

    /// <summary>
    /// Taken("s2 s3 s4 s5", 3) makes nine messages: a question and a card for each of seats 0 to 3,
    /// then the result for seat 3.
    /// </summary>
    public static Response[] Taken(string cards, int winner) => [.. Cards(cards), new TurnResultResponse { position = winner }];

    /// <summary>
    /// The order is that of the characters, not of the ranks: "dT dA d9" becomes "d9 dA dT".
    /// </summary>
    public static string Sorted(string cards) => string.Join(' ', cards.Split(' ').Order(StringComparer.Ordinal));

    /// <summary>
    /// For a watcher, guest 4 takes seat 0 and the user is listed among the spectators instead.
    /// </summary>
    public void Join(bool watches = false)
    {
        Tell(new JoinTableResponse
        {
            roomID = 1,
            Players = [Person(watches ? 4 : Own), Person(1), Person(2), Person(3)],
            Spectators = watches ? [Person(Own)] : []
        });
        Run(4);
    }

    /// <summary>Sends all messages in one frame.</summary>
    public void Tell(params Response[] messages)
    {
        foreach (var message in messages) Get<ResponseReceivedSignal>().Dispatch(message);
    }

    /// <summary>Raises the card and plays it.</summary>
    public void Play(string card)
    {
        var held = All<Card>().Single(one => one.model.Index == Ids(card)[0]);
        Tap(Edge(held));
        // The edge is worked out again because the first tap has raised the card.
        Tap(Edge(held));
    }

    /// <summary>
    /// A negative index is a card that is seen only from the back.
    /// </summary>
    static string Names(Node cards) =>
        Sorted(string.Join(' ', cards.Children.OfType<Card>().Select(card => card.model.Index < 0 ? "?" : CardsHelper.GetName(card.model.Index))));
}

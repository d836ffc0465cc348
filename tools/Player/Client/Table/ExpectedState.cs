using Quellin.Framework;
using Quellin.Game;
using Quellin.Protocol;
using Quellin.Server;

namespace Quellin.Player;

/// <summary>What a player should see of a table, according to the server.</summary>
sealed class ExpectedState
{
    const int Seats = 4;

    readonly JoinTableResponse table;
    readonly GameDataUpdate game;
    readonly int centre; // the seat at the bottom of the screen
    readonly bool watches;

    ExpectedState(JoinTableResponse table, GameDataUpdate game, int centre)
    {
        this.table = table;
        this.game = game;
        this.centre = centre;
        watches = table.IsPlayer == 0;
        Facts = Describe();
    }

    public Dictionary<string, string> Facts { get; }

    public (int Game, int Round) Round => (game.GameId, game.roundNumber);

    /// <summary>Identifies the decision that the table waits for. It is a new one for a spectator who has just taken a seat.</summary>
    public (int, int, int, int, int, bool) Moment =>
        (game.GameId, game.roundNumber, game.gameState, game.turnNumber, game.currentPlayerPosition, watches);

    /// <summary>The table waits for the player, or for the player that he watches.</summary>
    public bool IsAsked => game.currentPlayerPosition == centre;

    public bool IsAskedForCard => game.IsPlayState && IsAsked && !watches;

    public bool Watches => watches;

    /// <returns>Null while the table doesn't wait for a decision.</returns>
    /// <param name="followed">The player that the user watches, if he has no seat.</param>
    public static ExpectedState? Of(LocalServer server, long user, long followed = 0)
    {
        if (server.TableOf(user)?.ShowTo(user) is not (var seats, { IsGamePrepareState: false } game)) return null;
        int centre = Array.FindIndex(seats.players!, player => player?.longUID == (seats.IsPlayer == 1 ? user : followed));
        return centre < 0 ? null : new(seats, game, centre);
    }

    /// <returns>The name of the table's current state or pause, or null if the user isn't at a table.</returns>
    public static string? MomentOf(LocalServer server, long user)
    {
        if (server.TableOf(user) is not { } table) return null;
        if (table.ShowTo(user).Game is not { } game) return table.Step is { } step ? $"the pause after {step}" : "the pause between games";
        return $"{game.GetServerGameState}{(Of(server, user) is { IsAsked: true } ? ", own turn" : "")}";
    }

    /// <summary>The differences between the screen and this state.</summary>
    public IEnumerable<string> Compare(Dictionary<string, string> seen) =>
        from fact in Facts
        let shown = seen.GetValueOrDefault(fact.Key)
        where shown != fact.Value
        select $"{fact.Key}: \"{shown}\" instead of \"{fact.Value}\"";

    Dictionary<string, string> Describe()
    {
        var sheet = game.currentRoundResult!;
        bool isKitty = game.GetServerGameState == ServerGameState.KITTY;
        bool isChosen = table.roomType == RoomType.Tamble || isKitty || game.IsPlayState;
        var facts = new Dictionary<string, string>
        {
            ["trick"] = ScreenState.Join(game.cardsOnGround!.Select((card, i) => $"{View(game.firstPlayerPosition + i)}:{CardsHelper.GetName(card)}")),
            ["trump"] = isChosen ? $"{Trumps.ConvertIntegerToTrump(sheet.trump)}" : "",
            ["scores"] = string.Join(' ', table.IsSolo
                ? sheet.roundScorePlayer!.OrderBy(row => row.position).Select(row => row.totalPoints)
                : sheet.roundScoreTeam!.OrderBy(row => row.team != centre % 2).Select(row => row.totalPoints)),
            ["panel"] = IsAsked && !watches ? Panel : "",
        };
        facts["hand"] = watches ? ScreenState.Join(Enumerable.Repeat(ScreenState.Hidden, Held)) : Names(game.hand);
        if (isKitty && IsAsked && !watches) facts["put away"] = Names(game.discardedKittyCards);
        facts["kitty"] = $"{(isChosen || facts["panel"] != "" ? 0 : Board.Kitty)}";
        if (IsAskedForCard) facts["playable"] = Names(game.possibleCards);
        for (int seat = 0; seat < Seats; seat++)
        {
            if (isKitty && IsAsked && !watches && seat == centre) continue; // the cards cover this seat
            AddSeat(facts, seat, sheet.roundScorePlayer!.First(row => row.position == seat).trickNumber);
        }
        return facts;
    }

    // Watchers see the seats of computer players as free.
    void AddSeat(Dictionary<string, string> facts, int seat, int tricks)
    {
        var player = table.players![seat];
        bool isFree = player is null || watches && player.isBot;
        facts[$"name {View(seat)}"] = isFree ? "" : player.ShortName();
        if (seat == game.dealerPosition) facts["dealer"] = $"{View(seat)}";
        if (isFree) return;
        var sheet = game.currentRoundResult!;
        bool hasBid = seat == sheet.bidOwnerPosition && game.GetServerGameState != ServerGameState.MAKE_BID;
        facts[$"tricks {View(seat)}"] = $"{tricks}";
        facts[$"turn {View(seat)}"] = $"{seat == game.currentPlayerPosition}";
        facts[$"bid {View(seat)}"] = hasBid ? $"{sheet.bidAmount}" : "";
        facts[$"chips {View(seat)}"] = player!.isBot ? "" : player.chips.ToChipFormat();
    }

    // The number of cards that the player at the bottom holds.
    int Held => (table.roomType == RoomType.Tamble ? 13 : 12) - Math.Max(0, game.turnNumber - 1)
        - (Utils.Around(centre - game.firstPlayerPosition) < game.cardsOnGround!.Length ? 1 : 0);

    string Panel => game.GetServerGameState switch
    {
        ServerGameState.MAKE_BID => table.IsSolo ? nameof(SoloBidPanel) : nameof(BidPanel),
        ServerGameState.CHOOSE_TRUMP => nameof(TrumpPanel),
        ServerGameState.CHOOSE_RANK_RULE => nameof(RankRulePanel),
        ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE => nameof(TrumpAndRankRulePanel),
        ServerGameState.KITTY => nameof(KittyPanel),
        _ => ""
    };

    int View(int seat) => (seat - centre + Seats) % Seats;

    static string Names(int[]? cards) => ScreenState.Join((cards ?? []).Select(CardsHelper.GetName));
}

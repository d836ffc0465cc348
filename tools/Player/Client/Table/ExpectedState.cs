using Quellin.Framework;
using Quellin.Game;
using Quellin.Protocol;
using Quellin.Server;

namespace Quellin.Player;

/// <summary>What somebody should see of a table, by the server's own state.</summary>
sealed class ExpectedState
{
    const int Seats = 4;

    readonly JoinTableResponse table;
    readonly GameDataUpdate game;
    readonly int centre; // the seat at the bottom of the screen
    readonly bool watches;

    ExpectedState(JoinTableResponse table, GameDataUpdate game, int centre)
    {
        (this.table, this.game, this.centre, watches) = (table, game, centre, table.IsPlayer == 0);
        Facts = Tell();
    }

    public Dictionary<string, string> Facts { get; }

    public (int Game, int Round) Round => (game.GameId, game.roundNumber);

    /// <summary>The same while the table waits for the same decision.</summary>
    public (int, int, int, int, int) Moment => (game.GameId, game.roundNumber, game.gameState, game.turnNumber, game.currentPlayerPosition);

    /// <summary>The table waits for the player, or for the one whom he watches.</summary>
    public bool IsAsked => game.currentPlayerPosition == centre;

    public bool IsAskedForCard => game.IsPlayState && IsAsked && !watches;

    public bool Watches => watches;

    /// <summary>Nothing while the table waits for nobody.</summary>
    /// <param name="followed">Whom the user watches, if he does.</param>
    public static ExpectedState? Of(LocalServer server, long user, long followed = 0)
    {
        if (server.TableOf(user)?.ShowTo(user) is not (var seats, { IsGamePrepareState: false } game)) return null;
        int centre = Array.FindIndex(seats.players!, player => player?.longUID == (seats.IsPlayer == 1 ? user : followed));
        return centre < 0 ? null : new(seats, game, centre);
    }

    /// <summary>A state as snapshots call it, or a pause. Nothing for who is at no table.</summary>
    public static string? MomentOf(LocalServer server, long user)
    {
        if (server.TableOf(user) is not { } table) return null;
        if (table.ShowTo(user).Game is not { } game) return table.Step is { } step ? $"the pause after {step}" : "the pause between games";
        return $"{game.GetServerGameState}{(Of(server, user) is { IsAsked: true } ? ", own turn" : "")}";
    }

    /// <summary>What the screen shows otherwise.</summary>
    public IEnumerable<string> Compare(Dictionary<string, string> seen) =>
        from fact in Facts
        let shown = seen.GetValueOrDefault(fact.Key)
        where shown != fact.Value
        select $"{fact.Key}: \"{shown}\" instead of \"{fact.Value}\"";

    Dictionary<string, string> Tell()
    {
        var sheet = game.currentRoundResult!;
        bool isKitty = game.GetServerGameState == ServerGameState.KITTY, isChosen = table.roomType == RoomType.Tamble || isKitty || game.IsPlayState;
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
            if (isKitty && IsAsked && !watches && seat == centre) continue; // cards lie there
            AddSeat(facts, seat, sheet.roundScorePlayer!.First(row => row.position == seat).trickNumber);
        }
        return facts;
    }

    // A watcher may take a computer's place.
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
        facts[$"chips {View(seat)}"] = player!.chips.ToChipFormat();
    }

    // By the player at the bottom.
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

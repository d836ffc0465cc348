/*
 * Turns the server's view of one user's table into named texts that a reading of the screen can be
 * checked against. Of gives null when there is nothing to check; otherwise the constructor finds
 * the user's seat and Tell writes the facts once, so each look at the table needs a new instance.
 * Compare goes through these facts only: a key that just the screen has is ignored, while one the
 * screen lacks counts as a difference, even if the fact is empty.
 */
using Quellin.Framework;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>What somebody should see of a table, by the server's own state.</summary>
sealed class Truth
{
    readonly JoinTableResponse table;
    readonly GameDataUpdate game;
    readonly int own;

    Truth(JoinTableResponse table, GameDataUpdate game, long user)
    {
        (this.table, this.game) = (table, game);
        // Must be set before Tell runs, which counts seats from here.
        own = Array.FindIndex(table.players!, player => player?.longUID == user);
        Facts = Tell();
    }

    public Dictionary<string, string> Facts { get; }

    public (int Game, int Round) Round => (game.GameId, game.roundNumber);

    /// <summary>The same while the table waits for the same decision.</summary>
    public (int, int, int, int, int) Moment => (game.GameId, game.roundNumber, game.gameState, game.turnNumber, game.currentPlayerPosition);

    public bool IsAsked => game.currentPlayerPosition == own;

    /// <summary>Nothing while the table waits for nobody.</summary>
    public static Truth? Of(Server.LocalServer server, long user)
    {
        // The property pattern also fails on null, so a table without a game ends here too.
        if (server.TableOf(user) is not { } table || table.ShowTo(user) is not (var seats, { IsGamePrepareState: false } game)) return null;
        return new(seats, game, user);
    }

    /// <summary>What the screen shows otherwise.</summary>
    public IEnumerable<string> Compare(Dictionary<string, string> seen) =>
        Facts.Where(fact => seen.GetValueOrDefault(fact.Key) != fact.Value).Select(fact => $"{fact.Key}: \"{seen.GetValueOrDefault(fact.Key)}\" instead of \"{fact.Value}\"");

    Dictionary<string, string> Tell()
    {
        var sheet = game.currentRoundResult!;
        bool isKitty = game.GetServerGameState == ServerGameState.KITTY, isChosen = isKitty || game.IsPlayState;
        // Teams sort by a bool, and false comes first: for seat 3, 3 % 2 = 1 puts team 1 in front.
        // Solo scores stay in seat order, not turned towards the player.
        var facts = new Dictionary<string, string>
        {
            ["hand"] = Names(game.hand),
            ["trick"] = Sight.Join(game.cardsOnGround!.Select((card, i) => $"{View(game.firstPlayerPosition + i)}:{CardsHelper.GetName(card)}")),
            ["trump"] = isChosen ? $"{Trumps.ConvertIntegerToTrump(sheet.trump)}" : "",
            ["scores"] = string.Join(' ', table.IsSolo
                ? sheet.roundScorePlayer!.OrderBy(row => row.position).Select(row => row.totalPoints)
                : sheet.roundScoreTeam!.OrderBy(row => row.team != own % 2).Select(row => row.totalPoints)),
            ["panel"] = IsAsked ? Panel : "",
        };
        // Without a decision about a card the key is absent, so Compare doesn't check it.
        if (game.IsPlayState && IsAsked) facts["playable"] = Names(game.possibleCards);
        for (int seat = 0; seat < 4; seat++)
        {
            if (isKitty && IsAsked && seat == own) continue; // cards lie there
            facts[$"name {View(seat)}"] = table.players![seat]?.ShortName() ?? "";
            facts[$"tricks {View(seat)}"] = $"{sheet.roundScorePlayer!.First(row => row.position == seat).trickNumber}";
            if (seat == game.dealerPosition) facts["dealer"] = $"{View(seat)}";
        }
        return facts;
    }

    string Panel => game.GetServerGameState switch
    {
        ServerGameState.MAKE_BID => table.IsSolo ? nameof(SoloBidPanel) : nameof(BidPanel),
        ServerGameState.CHOOSE_TRUMP => nameof(TrumpPanel),
        ServerGameState.CHOOSE_RANK_RULE => nameof(RankRulePanel),
        ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE => nameof(TrumpAndRankRulePanel),
        ServerGameState.KITTY => nameof(KittyPanel),
        _ => ""
    };

    /// <summary>
    /// Seats as the player sees them, himself at 0. Adding 4 avoids a negative remainder: from seat
    /// 3, seat 1 is (1 - 3 + 4) % 4 = 2. Sums beyond 3, as in the trick, wrap around.
    /// </summary>
    int View(int seat) => (seat - own + 4) % 4;

    static string Names(int[]? cards) => Sight.Join((cards ?? []).Select(CardsHelper.GetName));
}

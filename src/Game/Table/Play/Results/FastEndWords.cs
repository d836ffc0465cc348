using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Two sentences that explain why a round ended early.</summary>
public sealed record FastEndWords(string First, string Second)
{
    /// <returns>Null if this version doesn't know the reason.</returns>
    public static FastEndWords? Of(FastGameEndResponse response, int ownSeat, int bidWinner)
    {
        bool isOurs = Utils.GetTeamFromPosition(ownSeat) == response.winnerTeam;
        return (FastGameEndCase)response.caseID switch
        {
            FastGameEndCase.Lost when isOurs => new($"Your team made {response.winnerBooksTotal} books", "Opponents lose!"),
            FastGameEndCase.Lost => new("You lost, bid cannot be obtained!", $"Opponents made {response.winnerBooksTotal} books"),
            FastGameEndCase.TookAllTrics => new(LeaderName(response, ownSeat, bidWinner), "the remaining tricks!"),
            _ => null
        };
    }

    static string LeaderName(FastGameEndResponse response, int ownSeat, int bidWinner)
    {
        if (Utils.GetTeamFromPosition(ownSeat) != response.winnerTeam) return "Opponent leads";
        return Leader(response, bidWinner) == ownSeat ? "Your cards lead" : "Your partner leads";
    }

    // The bid's winner is named if his team won; otherwise the server says who is named.
    static int Leader(FastGameEndResponse response, int bidWinner) =>
        Utils.GetTeamFromPosition(bidWinner) == response.winnerTeam ? bidWinner : response.winnerUserPosition;
}

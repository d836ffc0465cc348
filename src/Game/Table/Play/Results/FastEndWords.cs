using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Two sentences that explain why a round ended early.</summary>
public sealed record FastEndWords(string First, string Second)
{
    const int Lost = 1, TookAllTricks = 2;

    /// <returns>Null if this version doesn't know the reason.</returns>
    public static FastEndWords? Of(FastGameEndResponse response, int ownSeat, int bidWinner)
    {
        bool isOurs = Utils.GetTeamFromPosition(ownSeat) == response.winnerTeam;
        return response.caseID switch
        {
            Lost when isOurs => new($"Your team made {response.winnerBooksTotal} books", "Opponents lose!"),
            Lost => new("You lost, bid cannot be obtained!", $"Opponents made {response.winnerBooksTotal} books"),
            TookAllTricks when !isOurs => new("Opponent leads", "the remaining tricks!"),
            TookAllTricks => new(Leader(response, bidWinner) == ownSeat ? "Your cards lead" : "Your partner leads", "the remaining tricks!"),
            _ => null
        };
    }

    // The bid's winner is named if his team won; otherwise the server says who is named.
    static int Leader(FastGameEndResponse response, int bidWinner) =>
        Utils.GetTeamFromPosition(bidWinner) == response.winnerTeam ? bidWinner : response.winnerUserPosition;
}

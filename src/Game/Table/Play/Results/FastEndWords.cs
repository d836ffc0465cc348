using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Why nobody has to play on.</summary>
public sealed record FastEndWords(string First, string Second)
{
    const int Lost = 1, TookAllTricks = 2;

    /// <summary>Nothing for a reason that this version doesn't know.</summary>
    public static FastEndWords? Of(FastGameEndResponse response, int ownSeat, int bidWinner)
    {
        bool isOurs = Utils.GetTeamFromPosition(ownSeat) == response.winnerTeam;
        return response.caseID switch
        {
            Lost when isOurs => new($"Your team made {response.winnerBooksTotal} books", "Opponents lose!"),
            Lost => new("You lost, bid cannot be obtained!", $"Opponents made {response.winnerBooksTotal} books"),
            TookAllTricks => new(!isOurs ? "Opponent leads" : Leader(response, bidWinner) == ownSeat ? "Your cards lead" : "Your partner leads", "the remaining tricks!"),
            _ => null
        };
    }

    // Who has won the bid leads for his team; when that is the other one, the server says who it is.
    static int Leader(FastGameEndResponse response, int bidWinner) =>
        Utils.GetTeamFromPosition(bidWinner) == response.winnerTeam ? bidWinner : response.winnerUserPosition;
}

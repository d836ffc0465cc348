namespace Quellin.Framework;

/// <summary>
/// The server numbers the seats from 0 to 3 in the order of play; partners sit opposite each other. On the screen the player always sits at
/// the bottom, so view positions are counted from his seat.
/// </summary>
public static partial class Utils
{
    const int Seats = 4, SpectatorPosition = -1;

    public static int ConvertServerPositionToViewPosition(int myServerPosition, int opponentServerPosition) =>
        Around(opponentServerPosition - myServerPosition);

    /// <summary>-1 if a spectator's own position is given for the first seat.</summary>
    public static int ConvertViewPositionToServerPosition(int myServerPosition, int viewPosition)
    {
        int seat = myServerPosition + viewPosition % Seats;
        return seat < Seats ? seat : seat - Seats;
    }

    public static int GetPartnerPosition(int myServerPosition) => (myServerPosition + 2) % Seats;

    /// <summary>Spectators belong to the first team. -1 for an invalid position.</summary>
    public static int GetTeamFromPosition(int serverPosition) => serverPosition switch
    {
        0 or 2 or SpectatorPosition => 0,
        1 or 3 => 1,
        _ => -1,
    };

    public static bool IsPlayerBeforeMe(int myServerPosition, int opponentServerPosition) => myServerPosition == (opponentServerPosition + 1) % Seats;

    /// <summary>How many players have already bid in this round.</summary>
    public static int GetBidderCountFromGameDataUpdateResponse(int currentBidderPosition, int firstBidderPosition) =>
        Around(currentBidderPosition - firstBidderPosition);

    /// <summary>Converts any number, even a negative one, to a seat from 0 to 3.</summary>
    public static int Around(int seats) => (seats % Seats + Seats) % Seats;
}

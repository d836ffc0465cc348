using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The end of a game at a table of the event. From there the player goes back to the map.</summary>
public sealed class TreasureHuntResults(GameModel game, TreasureHuntModel hunt, PopupManager popups, IAudioManager audio,
    ProfilePictureHelper pictures, LeaveTableRequestSignal leave)
{
    /// <param name="owner">The popup closes when this node is destroyed.</param>
    /// <returns>False at any other table.</returns>
    public bool TryShow(GameResultData data, Node owner)
    {
        if (!game.IsTreasureHunt) return false;
        bool isWinner = IsWinner(data);
        TreasureHuntResultPopup popup = data.isSolo
            ? new TreasureHuntSoloResult(data, isWinner, hunt, pictures) { GoesWith = owner }
            : new TreasureHuntTeamResult(data, isWinner, hunt, pictures) { GoesWith = owner };
        popup.Continued += leave.Dispatch;
        popup.Show(popups, onBackButtonPressed: popup.Continue);
        audio.PlaySfx(isWinner ? "Game result win" : "Game result lost");
        return true;
    }

    /// <summary>Partners win by the totals of their teams; when these are equal, the odd seats win.</summary>
    static bool IsWinner(GameResultData data)
    {
        if (data.isSolo) return Array.Find(data.Results, result => result.position == data.playerPosition)?.IsWinner == true;
        return data.playerPosition % 2 == TreasureHuntTeamResult.WinnersOf(data);
    }
}

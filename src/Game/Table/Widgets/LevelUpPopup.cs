using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The player has reached a new level. The server has booked its prize already.</summary>
public sealed class LevelUpPopup : Popup
{
    LevelUpPopup(int level) : base("LEVEL UP!", 540, 480) => Name = $"Level {level}";

    public static void CreateAndShow(PopupManager popups, int level) => new LevelUpPopup(level).Show(popups);
}

using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Asks before something is lost by leaving. The way out for the hasty is to stay.</summary>
public sealed class PopupExit : MessagePopup
{
    PopupExit(string title, string question, string leave, Action onLeave, string stay) : base(title, question, leave, onLeave, stay, kind: Kind.Danger) { }

    public static PopupExit FromApp(Action leave) => new("Exit", "Do you want to exit Quellin?", "Exit", leave, "Keep playing");

    /// <param name="punishment">What it costs besides the bet.</param>
    public static PopupExit FromTable(long punishment, Action leave)
    {
        var popup = new PopupExit("Leave the game?", "", "Leave", leave, "Keep playing");
        popup.Write("If you quit the game now, you will lose your\nbet and will be penalized with additional\n<color=#e33535>{0} coins</color>.", $"{punishment}");
        return popup;
    }

    /// <summary>At a table of the treasure hunt.</summary>
    public static PopupExit FromTreasureHuntTable(Action leave) =>
        new("Leave the game?", "If you quit the game now,\nyou will lose one life.", "Leave", leave, "Keep playing");

    public static PopupExit FromTreasureHunt(Action leave) =>
        new("Leave the event?", "The event is over.\nIf you leave now, you will lose your progress.", "Leave", leave, "Continue");
}

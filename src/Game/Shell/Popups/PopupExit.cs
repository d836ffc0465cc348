using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Asks for confirmation when leaving would cost something. The highlighted answer is to stay.</summary>
public sealed class PopupExit : MessagePopup
{
    PopupExit(string title, string question, string leave, Action onLeave, string stay) : base(title, question, leave, onLeave, stay, kind: Kind.Danger)
    {
        ClosesWithScene = true;
        Priority = PopupPriority.IMMEDIATE; // the window can be closed while another popup is open
    }

    public static PopupExit FromApp(Action leave) => new("Exit", "Do you want to exit Quellin?", "Exit", leave, "Keep playing");

    public static PopupExit FromTable(GameModel game, Action leave)
    {
        const string title = "Leave the game?", yes = "Leave", no = "Keep playing";
        if (game.IsTreasureHunt) return new(title, "If you quit the game now,\nyou will lose one life.", yes, leave, no);
        var popup = new PopupExit(title, "", yes, leave, no);
        popup.Write("If you quit the game now, you will lose your\nbet and will be penalized with additional\n<color=#e33535>{0} coins</color>.",
            TextUtil.GetFormattedChipString(game.punishmentAmount, showMillions: false));
        return popup;
    }

    /// <summary>For a player without a life who declines to buy some.</summary>
    public static PopupExit FromRun(Action leave) =>
        new("End your run?", "Without a life you can't go on.\nYou will lose your progress.", "End run", leave, "Go back");

    public static PopupExit FromTreasureHunt(Action leave) =>
        new("Leave the event?", "The event is over.\nIf you leave now, you will lose your progress.", "Leave", leave, "Continue");
}

/// <summary>Closes the question when the round or the game ends, because the answer may be different then.</summary>
public sealed class PopupExitMediator(PopupExit view, RoundResultSignal roundResult, GameResultSignal gameResult) : Mediator
{
    protected override void OnRegister()
    {
        Listen(roundResult, _ => view.Dismiss());
        Listen(gameResult, (_, _) => view.Dismiss());
    }
}

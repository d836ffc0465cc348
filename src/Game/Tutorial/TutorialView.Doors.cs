namespace Quellin.Game;

public sealed partial class TutorialView
{
    public enum OpenedFrom
    {
        /// <summary>Offered to somebody who hasn't signed in yet.</summary>
        Firstcomer,

        HowToPlay
    }

    public enum ClosedFor { GuestLogin, FacebookLogin, LeaveTutorial, AppleLogin }
}

using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Asks a guest who signs in with Facebook whether his account is to be moved there.</summary>
public sealed class LinkPopup : MessagePopup
{
    /// <param name="answer">Called with true if the account is to be moved.</param>
    public LinkPopup(Action<bool> answer) : base("Move Account",
        "Your progress will be moved to your Facebook account, and your guest account will be reset.",
        "Move", () => answer(true), "Not now", () => answer(false))
    {
        HandlesBackButton = false;
        ClosesWithScene = true;
    }
}

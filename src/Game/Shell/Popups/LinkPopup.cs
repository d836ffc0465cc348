using Quellin.Framework;

namespace Quellin.Game;

/// <summary>A guest is about to bring his account to Facebook.</summary>
public sealed class LinkPopup : MessagePopup
{
    /// <param name="answer">Whether the account is to be moved.</param>
    public LinkPopup(Action<bool> answer) : base("Move Account",
        "Your progress will be moved to your Facebook account, and your guest account will be reset.",
        "Move", () => answer(true), "Not now", () => answer(false)) => HearsBackButton = false;
}

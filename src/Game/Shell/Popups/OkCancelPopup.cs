using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The texts and actions of an <see cref="OkCancelPopup"/>. A button without a title isn't shown.</summary>
public sealed record OkCancelPopupVo
{
    public string Title { get; init; } = "";
    public string Content { get; init; } = "";
    public string OkButtonTitle { get; init; } = "OK";
    public string CancelButtonTitle { get; init; } = "CANCEL";
    public Action? OkButtonCallback { get; init; }
    public Action? CancelButtonCallback { get; init; }

    /// <summary>The kind of the OK button.</summary>
    public Kind Kind { get; init; } = Kind.Go;

    internal bool HasOnlyCancel => OkButtonTitle == "" && CancelButtonTitle != "";
}

/// <summary>
/// A message or question that needs no popup class of its own. The back button means Cancel, even if there is no such button.
/// </summary>
public sealed class OkCancelPopup : MessagePopup
{
    readonly Action? cancel;

    public OkCancelPopup(OkCancelPopupVo vo) : base(vo.Title, vo.Content,
        confirm: vo.HasOnlyCancel ? vo.CancelButtonTitle : vo.OkButtonTitle,
        onConfirm: vo.HasOnlyCancel ? vo.CancelButtonCallback : vo.OkButtonCallback,
        refuse: vo.HasOnlyCancel ? "" : vo.CancelButtonTitle,
        onRefuse: vo.CancelButtonCallback,
        kind: vo.HasOnlyCancel ? Kind.Secondary : vo.Kind) =>
        cancel = vo.CancelButtonCallback;

    protected override void Leave()
    {
        Dismiss();
        cancel?.Invoke();
    }
}

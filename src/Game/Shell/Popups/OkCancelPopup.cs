using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>What a question says and does. An answer without a title isn't offered.</summary>
public sealed record OkCancelPopupVo
{
    public string Title { get; init; } = "";
    public string Content { get; init; } = "";
    public string OkButtonTitle { get; init; } = "OK";
    public string CancelButtonTitle { get; init; } = "CANCEL";
    public Action? OkButtonCallback { get; init; }
    public Action? CancelButtonCallback { get; init; }

    /// <summary>Of the button that says yes.</summary>
    public Kind Kind { get; init; } = Kind.Go;

    internal bool HasOnlyCancel => OkButtonTitle == "" && CancelButtonTitle != "";
}

/// <summary>A question or a piece of news that needs no popup of its own. The back key means Cancel, also where no button does.</summary>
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

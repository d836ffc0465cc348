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
}

/// <summary>A question or a piece of news that needs no popup of its own.</summary>
public sealed class OkCancelPopup : MessagePopup
{
    public OkCancelPopup(OkCancelPopupVo vo) : base(vo.Title, vo.Content, vo.OkButtonTitle, vo.OkButtonCallback, vo.CancelButtonTitle, vo.CancelButtonCallback, vo.Kind) { }
}

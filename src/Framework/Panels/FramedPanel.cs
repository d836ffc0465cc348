using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>In the middle of the window, with the looks of a popup.</summary>
public class FramedPanel : Panel
{
    readonly Mask mask = new() { Active = true };
    readonly PopupFrame frame;

    public FramedPanel(string title, float width, float height)
    {
        Duration = 0.5f;
        Add(mask, Place.Ground);
        frame = Add(new PopupFrame(title, width, height, () => OnBackButtonPressed()) { AsOne = true }, Place.Center(0, -8)); // the ribbon stands out above
    }

    public string Title { set => frame.Title = value; }

    /// <summary>Off for a panel that lies over another one, where all is dark already.</summary>
    public bool Darkens { get; init; } = true;

    public override Node Body => frame.Paper;

    protected override void Appear(float share)
    {
        mask.Alpha = Darkens ? share * Surfaces.Dark : 0;
        frame.Alpha = share;
        frame.Scale = new(float.Lerp(0.9f, 1, share));
    }
}

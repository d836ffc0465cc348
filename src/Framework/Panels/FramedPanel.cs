using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>A panel in the middle of the window that looks like a popup.</summary>
public class FramedPanel : Panel
{
    readonly Mask mask = new() { Active = true };
    readonly PopupFrame frame;

    public FramedPanel(string title, float width, float height)
    {
        Duration = 0.5f;
        Add(mask, Place.Ground);
        var place = Place.Center(0, -8); // lower than the middle, because the title sticks out at the top
        frame = Add(new PopupFrame(title, width, height, () => OnBackButtonPressed()) { AsOne = true }, place);
    }

    public string Title
    {
        set
        {
            frame.Title = value;
            Subject = value;
        }
    }

    /// <summary>False for a panel in front of another one, where the background is dark already.</summary>
    public bool Darkens { get; init; } = true;

    public override Node Body => frame.Paper;

    protected override void Appear(float share)
    {
        mask.Alpha = Darkens ? share * Surfaces.Dark : 0;
        frame.Alpha = share;
        frame.Scale = new(float.Lerp(0.9f, 1, share));
    }
}

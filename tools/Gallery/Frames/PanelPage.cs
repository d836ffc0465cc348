/*
 * Puts three panels on a page, each with a button that opens it, while Play also opens them in
 * turn, one second apart.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Gallery;

/// <summary>The three kinds of panels. Opening one closes the previous one.</summary>
sealed class PanelPage : ControlPage
{
    readonly Panel[] panels = [new FramedPanel("Settings", 900, 576), new SidePanel(430), new PagePanel("Inbox", 1000)];

    public PanelPage() : base("Panels")
    {
        string[] names = ["In the middle", "At the side", "A whole page"];
        for (int i = 0; i < panels.Length; i++)
        {
            // The buttons are stacked around the center at offsets of 80, 0 and -80.
            Desk.Add(new Button(names[i], Kind.Secondary, panels[i].Open) { Size = new(240, 56) }, Place.Center(0, 80 - i * 80));
            panels[i].Body.Add(new Drawing((canvas, area) => Surfaces.Plate(canvas, area)), Place.All());
            Add(panels[i]);
        }
    }

    /// <summary>
    /// Play opens panels at 0, 1 and 2 seconds, so 0.2 and 1.2 come shortly after an opening and 3
    /// a full second after the last.
    /// </summary>
    public override float[] Moments => [0.2f, 1, 1.2f, 2, 3];

    protected override void OnCreate() => _ = new Panels(Stage!, new Silence(), new Silence());

    protected override void OnStart() => Run(Play());

    IEnumerator<Wait> Play()
    {
        foreach (var panel in panels)
        {
            panel.Open();
            yield return Wait.For(1);
        }
    }
}

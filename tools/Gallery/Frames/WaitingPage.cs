/*
 * Shows the loading overlay for a limited time and then closes and opens a curtain, by itself at
 * the start or by buttons. OnCreate builds both on one set of layers, and Play and Change need
 * them.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Gallery;

/// <summary>The loading overlay and the scene transition.</summary>
sealed class WaitingPage : ControlPage
{
    LoadingWidgetService? waiting;
    CurtainController? curtain;

    public WaitingPage() : base("Waiting")
    {
        Desk.Add(new Button("Wait for an answer", Kind.Secondary, () => waiting!.ShowCanvas(timeout: 2)), Place.Center(0, 60));
        Desk.Add(new Button("Change the scene", Kind.Secondary, () => Run(Change())), Place.Center(0, -20));
    }

    public override float[] Moments => [1, 2.2f, 2.65f, 3.5f, 4.05f];

    protected override void OnCreate()
    {
        var layers = new Layers(this);
        waiting = new(layers, new(), new());
        curtain = layers.Waiting.Add(new CurtainController());
    }

    protected override void OnStart() => Run(Play());

    IEnumerator<Wait> Play()
    {
        waiting!.ShowCanvas(timeout: 1.5f);
        // Longer than the 1.5 s timeout, which leaves 0.9 s before the curtain moves.
        yield return Wait.For(2.4);
        yield return Run(Change());
    }

    IEnumerator<Wait> Change()
    {
        // Yielding the result of Run makes the next step wait until the animation has ended.
        yield return Run(curtain!.ShowAnimation());
        yield return Wait.For(0.8);
        yield return Run(curtain.HideAnimation());
    }
}

/*
 * Runs a cover as two routines: ShowAnimation activates the node before the Cover motion, and
 * HideAnimation deactivates it only after Uncover has finished, so it stays active in between.
 */
using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>An animation that covers the window while the scene changes.</summary>
public abstract class LoadingController : Node
{
    protected LoadingController()
    {
        Solid = Modal = true;
        Active = false;
        Place = Place.Ground;
    }

    public IEnumerator<Wait> ShowAnimation()
    {
        Active = true;
        yield return Wait.For(Cover());
    }

    public IEnumerator<Wait> HideAnimation()
    {
        yield return Wait.For(Uncover());
        Active = false;
    }

    protected abstract Motion Cover();
    protected abstract Motion Uncover();
}

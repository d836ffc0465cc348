/*
 * Plays the tutorial's stages in order on one view, completing each a tenth of a second after it
 * is set.
 */
using Quellin.Engine;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>The final state of all stages of the tutorial, for a second each.</summary>
sealed class TutorialPage : Page
{
    const int Stages = 15;

    readonly TutorialView tutorial = new(hasFacebook: true);

    public TutorialPage() : base("Tutorial") => Add(tutorial, Place.All());

    /// <summary>
    /// A stage lasts 0.1 + 0.9 seconds in Play, so stage 3 is completed at 3.1 and has its moment
    /// at 3.9, just before stage 4.
    /// </summary>
    public override float[] Moments => [.. Enumerable.Range(0, Stages).Select(stage => stage + 0.9f)];

    protected override void OnStart() => Run(Play());

    IEnumerator<Wait> Play()
    {
        for (int stage = 0; stage < Stages; stage++)
        {
            tutorial.ChangeStage(stage);
            yield return Wait.For(0.1);
            tutorial.Complete();
            yield return Wait.For(0.9);
        }
    }
}

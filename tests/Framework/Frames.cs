using Quellin.Engine;

[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)] // all drawings share the same paint

namespace Quellin.Framework.Tests;

static class Frames
{
    /// <summary>Lets game time pass in frames of a twentieth of a second.</summary>
    public static void Run(this Stage stage, double seconds)
    {
        for (int frame = 0; frame < Math.Round(seconds * 20); frame++) stage.Step(0.05f);
    }
}

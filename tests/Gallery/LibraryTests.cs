using Quellin.Sound;

namespace Quellin.Gallery.Tests;

public class LibraryTests
{
    public static TheoryData<string> Names => [.. Library.Names];

    [Theory, MemberData(nameof(Names))]
    public void Every_sound_is_audible_and_not_too_loud(string name)
    {
        float[] samples = Library.Make(name);
        Assert.DoesNotContain(samples, sample => !float.IsFinite(sample));
        Assert.InRange(samples.Max(Math.Abs), 0.1f, 0.9f);
        // Both channels end near the value with which they begin, so that there is no click.
        Assert.InRange(Math.Abs(samples[^2] - samples[0]), 0, 0.05f);
        Assert.InRange(Math.Abs(samples[^1] - samples[1]), 0, 0.05f);
    }
}

/*
 * Checks that JsonRoutine can spread its writing over several frames and still give the same text
 * as in one go, and that an error in the data reaches the caller.
 */
using Quellin.Halvex.Core.Tests;

namespace Quellin.Halvex.Web.Tests;

public sealed class JsonRoutineTests
{
    [Fact]
    public void A_big_value_is_written_over_several_frames_and_reads_the_same()
    {
        using var frames = new Frames();
        var inner = new Dictionary<string, object?> { ["c"] = 'd' };
        var value = new Dictionary<string, object?> { ["slow"] = Slow(), ["empty"] = new List<object?>(), ["b"] = inner };
        var text = new System.Text.StringBuilder("before:");
        int pauses = 0;
        // Each MoveNext that returns true is one pause. Six items at 0.004 each lead to three
        // pauses.
        for (var steps = JsonRoutine.SerializeInSteps(value, text); steps.MoveNext();) pauses++;
        Assert.Equal((3, """before:{"slow":[0,1,2,3,4,5],"empty":[],"b":{"c":"d"}}"""), (pauses, text.ToString()));
        Assert.Equal(text.ToString(), $"before:{JsonRoutine.Serialize(value)}");

        IEnumerable<int> Slow()
        {
            for (int i = 0; i < 6; i++)
            {
                // The clock moves while the list is being read, so the time is used up in the
                // middle of the array.
                frames.Pass(0.004);
                yield return i;
            }
        }
    }

    [Fact]
    public void A_list_that_throws_while_it_is_read_is_not_written_as_complete()
    {
        // The query is lazy: it gives 1 and then divides by zero at the second item, when part of
        // the array is already written.
        var broken = Enumerable.Range(0, 3).Select(i => 1 / (1 - i));
        Assert.Throws<DivideByZeroException>(() => Json.Serialize(broken));
        Assert.Throws<DivideByZeroException>(() => JsonRoutine.Serialize(broken));
    }
}

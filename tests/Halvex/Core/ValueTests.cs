/*
 * Checks the small value types that carry a value, its absence or an error: options, results with
 * their error details, and preconditions. They do not throw when they are misused but return a
 * default and write to the log, which the tests read from the Frames fixture. Results also
 * remember whether their error was looked at. Finding the unchecked ones uses a static switch and
 * a static event, which the test has to reset.
 */
namespace Quellin.Halvex.Core.Tests;

public sealed class ValueTests : IDisposable
{
    readonly Frames frames = new();

    public void Dispose() => frames.Dispose();

    [Fact]
    public void An_option_is_a_value_or_nothing()
    {
        var (one, none) = (Option<int>.Some(1), Option<int>.None());
        // An empty option equals one that holds the default value, so comparing cannot tell 0 from
        // nothing. Contains can.
        Assert.Equal(Option<int>.Some(0), none);
        Assert.False(none.Contains(0));
        Assert.Equal("Some(1) None Some()", $"{one} {none} {Option<string?>.Some(null)}");
        // Create turns null into an empty option, while Some keeps it as a value and prints
        // "Some()".
        Assert.True(Option<string>.Create(null).IsEmpty);
        Assert.Equal([1, 3], new[] { one, none, Option<int>.Some(3) }.Flatten());
        // The first element decides. It is null, so the result is empty and "x" is not considered.
        Assert.True(new[] { null, "x" }.FirstOption().IsEmpty);
        Assert.Equal(5, one.FlatLookup(new Dictionary<int, int> { [1] = 5 }).ValueOrElse(0));
    }

    [Fact]
    public void An_error_includes_its_inner_error()
    {
        var inner = new ErrorInfo("inner", "deep");
        Assert.Equal("deep", new ErrorInfo(null, null, inner).Message);
        // Without a message of its own, the error value 1 also serves as the message. An error
        // without code and message, as above, takes the message of its inner error.
        Assert.Equal("Error: Error=1, Message=1.  Inner Error: \nError=inner, Message=deep.", Result<int>.Error(1, null, inner).ToString());
        Assert.Equal("", Result.Error((object?)null).ErrorInfo!.Message);
        Assert.Equal("Success: 5", Result<int, string>.Success(5).ToString());
    }

    [Fact]
    public void Reading_the_wrong_side_of_a_result_gives_a_default_and_is_logged()
    {
        var (good, bad) = (Result<int, string>.Success(5), Result<int, string>.Error("bad", "long story"));
        Assert.Null(good.ErrorValue);
        Assert.Equal(0, bad.SuccessValue);
        Assert.Equal(["Error Precondition Failed! Statement is not false. ", "Error Precondition Failed! Statement is not true. "], frames.Log);
        // Reading the values, even on the wrong side, does not count as checking for an error.
        // Handling the failure through the calls below does.
        Assert.False(good.IsErrorChecked || bad.IsErrorChecked);
        Assert.Equal(3, bad.MapError(error => error.Length).ErrorValue);
        Assert.Same(bad.ErrorInfo, bad.Map(number => number + 1).ErrorInfo);
        Assert.True(bad.IsErrorChecked);
    }

    [Fact]
    public void Unchecked_failures_can_be_found()
    {
        var unchecked_ = new List<object?>();
        EventHandler<UncheckedErrorEventArgs> listen = (sender, _) => unchecked_.Add(sender);
        Result.UncheckedError += listen;
        // Both results are created while tracking is on, so both are tracked.
        Result.TrackAllResults = true;
        var (overlooked, seen) = (Result.Error("overlooked"), Result.Error("seen"));
        // Reading IsSuccessful marks this result as checked. Both results are drained, but only
        // the other one is reported.
        Assert.False(seen.IsSuccessful);
        Result.TrackAllResults = false;
        Assert.Equal(2, Result.DrainTrackedResults().Count);
        Result.UncheckedError -= listen;
        Assert.Equal([overlooked], unchecked_);
    }

    [Fact]
    public void A_precondition_with_an_invalid_message_still_reports_its_failure()
    {
        // The template asks for two arguments and gets one. The failure is logged with the raw
        // template, so a bad message cannot hide it.
        Assert.False(Preconditions.NotNullOrEmpty("", "{0} {1}", 1));
        Assert.False(Preconditions.True(false, "{json} {0}", "x"));
        Assert.EndsWith(" {0} {1}", frames.Log[0]);
        Assert.True(Preconditions.NotNull("x", "{0}"));
    }
}

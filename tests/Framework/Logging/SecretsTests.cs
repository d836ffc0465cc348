/*
 * Checks that Secrets.Mask hides the values of sensitive names in log lines and leaves the rest as
 * it was. One test compares whole lines in several notations: queries, JSON, JSON inside a JSON
 * string, and headers. The other guards the running time, since a long message must not hold up
 * logging.
 */
using System.Diagnostics;

namespace Quellin.Framework.Tests;

public sealed class SecretsTests
{
    /// <summary>
    /// The last case must stay unchanged: "monkey", "spinning" and "clip" merely contain key, pin
    /// and ip. Other cases hold commas, an escaped quote or a number, where masking could stop too
    /// early or miss the value.
    /// </summary>
    [Theory]
    [InlineData("https://a.b/api?uid=0&access_token=SECRET,SECRET&device_id=SECRET&adid=SECRET&t=1", "https://a.b/api?uid=0&access_token=***&device_id=***&adid=***&t=1")]
    [InlineData("link_facebook_access_token=SECRET&key=SECRET", "link_facebook_access_token=***&key=***")]
    [InlineData("""{"halvex_auth_token":"SECRET\"SECRET","uid":7,"pin" : 1234, "ip":"SECRET"}""",
        """{"halvex_auth_token":"***","uid":7,"pin" : ***, "ip":"***"}""")]
    [InlineData("""{"payload":"{\"purchase_token\":\"SECRET\",\"id\":5}"}""", """{"payload":"{\"purchase_token\":\"***\",\"id\":5}"}""")]
    [InlineData("Authorization: Bearer SECRET\nAPPLE-IDENTIFY-TOKEN: SECRET\nAccept: all", "Authorization: ***\nAPPLE-IDENTIFY-TOKEN: ***\nAccept: all")]
    [InlineData("""LoginRequest{"secret":"SECRET","uid":"5"}""", """LoginRequest{"secret":"***","uid":"5"}""")]
    [InlineData("""{"monkey":"see","spinning":1,"clip":"x","tokens":3,"keys":["a"]}""", """{"monkey":"see","spinning":1,"clip":"x","tokens":3,"keys":["a"]}""")]
    public void Only_secrets_are_masked_in_log_lines(string line, string masked) => Assert.Equal(masked, Secrets.Mask(line));

    /// <summary>
    /// Each text starts something that the masking may have to follow to its end, such as a name
    /// without a value or a quote that is never closed.
    /// </summary>
    [Theory, InlineData("key:\\\""), InlineData("key"), InlineData("token-"), InlineData("\"pin\":\"")]
    public void Masking_a_long_line_takes_linear_time(string begin)
    {
        foreach (char letter in "\\ k-\"")
        {
            var watch = Stopwatch.StartNew();
            // If the work grew with the square of the length, 300,000 characters would mean about
            // 90 billion steps and far exceed the five seconds.
            Secrets.Mask(begin + new string(letter, 300_000));
            Assert.True(watch.Elapsed.TotalSeconds < 5, $"{begin}{letter}… took {watch.Elapsed}.");
        }
    }
}

/*
 * Checks which addresses Browser.Open accepts: an https one and plain http to the local machine,
 * while http elsewhere, other schemes, a bare path, empty text and null give false and leave Page
 * null.
 */
namespace Quellin.Engine.Tests;

public class BrowserTests
{
    [Theory]
    [InlineData("https://example.com/terms?lang=en", true)]
    [InlineData("http://127.0.0.1:40123/tos_pp", true)]
    [InlineData("http://example.com/", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("market://details?id=1", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Only_safe_web_addresses_are_opened(string? address, bool opens)
    {
        var browser = new Browser();
        Assert.Equal(opens, browser.Open(address));
        Assert.Equal(opens, browser.Page != null);
    }
}

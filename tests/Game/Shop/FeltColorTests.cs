namespace Quellin.Game.Tests;

public class FeltColorTests
{
    [Theory]
    [InlineData("0x3E64A8", "Midnight", "3E64A8FF")]
    [InlineData("#3E64A880", "Midnight", "3E64A8FF")] // a table can't be seen through
    [InlineData("#F008", "", "FF0000FF")]
    [InlineData("navy", "Navy", "000080FF")]
    [InlineData("0xZZ", "Emerald", "2F9A6CFF")]
    [InlineData("Window", "Emerald", "2F9A6CFF")] // this desktop's, not a colour of its own
    [InlineData(null, "Emerald", "2F9A6CFF")]
    public void Table_colors_are_read_in_all_formats_of_the_server(string? text, string name, string digits)
    {
        var color = FeltColors.Parse(text);
        Assert.Equal((name, digits), (color.Name, FeltColors.TextOf(color)));
    }
}

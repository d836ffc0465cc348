/*
 * Checks how JsonReader takes values from a text: numbers, strings, members to skip, and the place
 * named in an error. The first tests use small texts with known results. The last one writes
 * random documents with System.Text.Json, passes them through the readers and writers under test,
 * and compares both sides after Normal has given them one form.
 */
using System.Text.Json;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Tests;

public class JsonReaderTests
{
    /// <summary>
    /// 9007199254740993 is 2^53 + 1, which a double cannot hold, so integers may not pass through
    /// one. Fractions are cut towards zero (-3.99 gives -3), 1e30 stops at the largest long, and a
    /// lone minus sign gives 0.
    /// </summary>
    [Theory]
    [InlineData("12,", 12L)]
    [InlineData("2147483648", 2147483648L)]
    [InlineData("9007199254740993", 9007199254740993L)]
    [InlineData("-3.99", -3L)]
    [InlineData("3.", 3L)]
    [InlineData("1e30", long.MaxValue)]
    [InlineData("-", 0L)]
    [InlineData("null", null)]
    public void Integers_are_exact_and_fractions_are_cut_off(string json, long? number) => Assert.Equal(number, new JsonReader(json).ReadLong());

    /// <summary>
    /// The body is what follows the opening quote. In the first row the second backslash is itself
    /// escaped, so the quote after it ends the text.
    /// </summary>
    [Theory]
    [InlineData("""a\\" """, "a\\")]
    [InlineData("""\u00e9\n\/" """, "é\n/")]
    [InlineData("\"", "")]
    public void Texts_end_at_the_quote_that_is_not_escaped(string body, string text)
    {
        var read = new JsonReader("\"" + body).ReadString()!.Value;
        Assert.Equal(text, read.ToString());
        Assert.True(read == text);
        Assert.Equal(text.Length, read.Length);
        // Equal texts need equal hashes, however they were made. The slice drops the closing quote
        // and what follows it, and leaves the escapes as they are.
        Assert.Equal(new JsonString(text.Length == 0 ? "" : body[..body.LastIndexOf('"')]).GetHashCode(), read.GetHashCode());
    }

    [Fact]
    public void Unknown_members_can_be_skipped()
    {
        // The brace inside the text "}" must not end the skipped object. There is also no comma
        // before "status", and ReadKey still finds that key.
        var reader = new JsonReader("""{"old":{"a":[1,[],{"b":null}],"c":"}"} "status":200,"done":true}""");
        Assert.True(reader.ReadObjectStart());
        var found = (Status: 0, Done: false);
        // ReadKey gives null at the end of the object. Each value has to be read or skipped before
        // the next key is asked for.
        while (reader.ReadKey() is { } key)
        {
            if (key == "status") found.Status = reader.ReadInt()!.Value;
            else if (key == "done") found.Done = reader.ReadBool()!.Value;
            else reader.IgnoreObject();
        }
        Assert.Equal((200, true), found);
    }

    [Theory]
    [InlineData("{\n  ]", 3, 1)]
    [InlineData("{\"a\":1,}", 8, 0)]
    [InlineData("[12x]", 4, 0)]
    [InlineData("[-Infinity]", 10, 0)]
    [InlineData("[nul]", 2, 0)]
    [InlineData("\"open", 5, 0)]
    [InlineData("\"open\\", 6, 0)]
    public void A_parse_error_contains_line_and_column(string json, int column, int line)
    {
        var fault = Assert.Throws<ParseException>(() => new JsonReader(json).ReadObject());
        Assert.Equal((column, line), (fault.Location.Column, fault.Location.Line));
        Assert.Contains("^", fault.Location.Context);
    }

    [Fact]
    public void Endless_nesting_is_refused_before_the_stack_ends()
    {
        // A stack overflow cannot be caught in .NET and would end the whole test run, so the depth
        // has to be limited. Json.Deserialize reports the same failure as null.
        string deep = new('[', 1_000_000);
        Assert.Throws<ParseException>(() => new JsonReader(deep).ReadObject());
        Assert.Throws<ParseException>(new JsonReader(deep).IgnoreObject);
        Assert.Null(Json.Deserialize(deep));
    }

    [Fact]
    public void Any_document_reads_as_it_was_written()
    {
        // The fixed seed gives the same documents on each run, so a failure can be repeated.
        var random = new Random(1);
        for (int i = 0; i < 2000; i++)
        {
            string json = JsonSerializer.Serialize(Value(random, 4));
            string expected = Normal(json);
            Assert.Equal(expected, Normal(Json.Serialize(new JsonReader(json).ReadObject())));
            Assert.Equal(expected, Normal(Json.Serialize(Json.Deserialize(json))));
            Assert.Equal(expected, Normal(new JsonFragment(json).ToString()));
            Assert.Equal(expected, Normal(new JsonFragment(json, prettyPrint: true).ToString()));
        }
    }

    // All numbers are converted to doubles, because some readers support no others.
    static string Normal(string json) => JsonSerializer.Serialize(Plain(JsonDocument.Parse(json).RootElement));

    /// <summary>
    /// Turns an element into plain collections and values, with each number as a double. The last
    /// case is left for true and false.
    /// </summary>
    static object? Plain(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => element.EnumerateObject().ToDictionary(member => member.Name, member => Plain(member.Value)),
        JsonValueKind.Array => element.EnumerateArray().Select(Plain).ToList(),
        JsonValueKind.Number => element.GetDouble(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Null => null,
        _ => element.GetBoolean()
    };

    /// <summary>
    /// At depth 0 only the six simple kinds can be drawn, which ends the recursion. Numbers stay
    /// exact as doubles: fractions are multiples of 1/1024 and integers stay below 10^15. The index
    /// at the end of each key keeps the keys of one object different.
    /// </summary>
    static object? Value(Random random, int depth) => random.Next(depth > 0 ? 8 : 6) switch
    {
        0 => null,
        1 => random.Next(2) == 0,
        2 => random.Next(-1000, 1000),
        3 => random.Next(1 << 20) / 1024.0,
        4 => random.NextInt64(1_000_000_000_000_000),
        5 => Text(random),
        6 => Enumerable.Range(0, random.Next(4)).Select(_ => Value(random, depth - 1)).ToList(),
        _ => Enumerable.Range(0, random.Next(4)).ToDictionary(i => Text(random) + i, _ => Value(random, depth - 1))
    };

    /// <summary>
    /// Gives zero to five characters from a set of 15 that need escaping, lie outside ASCII or look
    /// like JSON syntax.
    /// </summary>
    static string Text(Random random) => new([.. Enumerable.Range(0, random.Next(6)).Select(_ => "ab\"\\/\n\t\u0001é漢}]:, "[random.Next(15)])]);
}

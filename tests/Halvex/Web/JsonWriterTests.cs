/*
 * Tests JsonFragment, which builds JSON text call by call, sets the commas itself and refuses what
 * would make the text invalid. A fragment can also start from existing text, which is checked and
 * whose open objects can be continued. The other tests cover patch operations, and
 * Json.Deserialize and Json.SerializeHumanReadable, which follow looser rules.
 */
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Tests;

public class JsonWriterTests
{
    [Fact]
    public void Members_stand_in_the_order_of_the_calls()
    {
        var json = new JsonFragment();
        json.ObjectBegin();
        json.Put("a", 1);
        // An empty fragment must leave no trace, not even a second comma before "b".
        json.Write(new JsonFragment());
        json.Put("b", "\"\\\t\u0001é/");
        json.Put("c", 1e-5);
        // JSON has no NaN, so null is written.
        json.Put("d", double.NaN);
        json.ObjectKey("e");
        json.ArrayBegin();
        // Written as 0.1. Widened to a double first, it would show the digits of 0.10000000149.
        json.Write(0.1f);
        json.Write((string?)null);
        json.ArrayEnd();
        // Ready-made text may be a member without braces. Its outer blanks are dropped and the
        // comma before it is added.
        json.WriteSerialized("""   "f" : [ 1 , true ]   """);
        json.ObjectEnd();
        Assert.Equal("""{"a":1,"b":"\"\\\t\u0001é/","c":1E-05,"d":null,"e":[0.1,null],"f":[1,true]}""", json.ToString());
    }

    [Fact]
    public void Members_can_be_added_to_a_JSON_text_that_is_still_open()
    {
        // The fragment learns from the text that two objects are open. So "c" gets no comma as the
        // first member of "b", and "d" gets one after "b" is closed.
        var json = new JsonFragment("""{"a":1,"b":{ """);
        json.Put("c", 2);
        json.ObjectEnd();
        json.Put("d", 3);
        json.ObjectEnd();
        Assert.Equal("""{"a":1,"b":{"c":2},"d":3}""", json.ToString());
    }

    [Fact]
    public void Pretty_print_gives_each_member_a_line()
    {
        var json = new JsonFragment("""{"a":1,"b":{}}""", prettyPrint: true);
        // An empty object also gets an inner line, which holds only its two tabs.
        Assert.Equal("{\n\t\"a\":1,\n\t\"b\":{\n\t\t\n\t}\n}", json.ToString());
    }

    /// <summary>
    /// Positions count from zero: in [1.2.3] the second point is at index 4. Wrong words and
    /// escapes are reported where they begin, but a wrong hex digit at the digit itself. Only the
    /// start of the message is compared, as ArgumentException can add to it.
    /// </summary>
    [Theory]
    [InlineData("[1.2.3]", "Serialized json string has an unexpected decimal at index 4.")]
    [InlineData("[1e5.3]", "Serialized json string has an unexpected decimal at index 4.")]
    [InlineData("[1e2e3]", "Serialized JSON string has a number with multiple exponents at index 4.")]
    [InlineData("[1,]", "Serialized JSON string will unexpectedly terminate an array at index 3.")]
    [InlineData("1,", "Ending comma in serialized JSON string.")]
    [InlineData("[,1]", "Unexpected comma in serialized JSON string at index 1.")]
    [InlineData("[1}", "Serialized JSON string will unexpectedly terminate an object at index 2.")]
    [InlineData("[\"a\" \"b\"]", "Unexpected string start in serialized json string at index 5.")]
    [InlineData("[\"a]", "String unterminated in serialized JSON string.")]
    [InlineData("[tru]", "Unexpected token in serialized JSON string at index 1.")]
    [InlineData("[\"\\x\"]", "Unexpected escape sequence \\x in JSON string at index 2.")]
    [InlineData("[\"\\u12g4\"]", "Unexpected character g where hex digit expected in serialized JSON string at index 6.")]
    [InlineData("[?]", "Unexpected character '?' in serialized JSON string at index 1.")]
    public void Invalid_JSON_is_rejected_with_its_position(string json, string fault) =>
        Assert.StartsWith(fault, Assert.Throws<ArgumentException>(() => new JsonFragment(json)).Message);

    [Fact]
    public void Calls_that_would_make_the_JSON_invalid_throw()
    {
        var json = new JsonFragment();
        json.ObjectBegin();
        // Inside an object a value needs a key first.
        Assert.Throws<InvalidOperationException>(() => json.Write(1));
        Assert.Equal("Attempted to end an array while inside an object.", Assert.Throws<InvalidOperationException>(json.ArrayEnd).Message);
        Assert.Equal("Attempted to end an object while not in an object.", Assert.Throws<InvalidOperationException>(json.ObjectEnd).Message);
        Assert.Throws<ArgumentNullException>(() => json.Put(null!, 1));
        // The refused calls have written nothing, so the fragment can still be used after the
        // exception.
        Assert.Equal("{", json.ToString());
    }

    [Fact]
    public void Patch_operations_are_written_with_their_paths()
    {
        // The value of an add operation is JSON already and is put in as it stands, not as a
        // quoted text.
        var changes = JsonPatchOperationUtil.ToJson(
            [new JsonPatchOperationRemove("/a"), new JsonPatchOperationMove("/b", "/c"), new JsonPatchOperationAdd("/d", new("[1]"))]);
        Assert.Equal("""[{"op":"remove","path":"/a"},{"op":"move","from":"/b","path":"/c"},{"op":"add","path":"/d","value":[1]}]""", changes.ToString());
    }

    /// <summary>
    /// Json.Deserialize answers broken text with null and does not throw. It stops after the first
    /// value, so "true false" gives true, and an unknown escape such as \q disappears whole.
    /// Integers come back as long, and numbers with an exponent as double.
    /// </summary>
    [Theory]
    [InlineData("12", 12L)]
    [InlineData("1e3", 1000d)]
    [InlineData("\"a\\qb\"", "ab")]
    [InlineData("\"open", null)]
    [InlineData("[\"open\\", null)]
    [InlineData("true false", true)]
    [InlineData("[1,nul]", null)]
    [InlineData("[nullx]", null)]
    [InlineData("{\"a\":}", null)]
    public void Valid_JSON_is_read_as_plain_values(string json, object? value) => Assert.Equal(value, Json.Deserialize(json));

    /// <summary>
    /// Objects are spread over lines while arrays stay on one. Here é is escaped, whereas
    /// JsonFragment writes it as it is.
    /// </summary>
    [Fact]
    public void Readable_JSON_has_lines_and_indents() => Assert.Equal(
        "{\n\t\"a\" : {\n\t\t\"b\" : [1,\"\\u00e9\"]\n\t}\n}",
        Json.SerializeHumanReadable(new Dictionary<string, object?> { ["a"] = new Dictionary<string, object?> { ["b"] = new object[] { 1, "é" } } }));
}

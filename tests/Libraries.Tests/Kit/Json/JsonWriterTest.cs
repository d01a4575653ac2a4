/*
 * Checks JsonWriter, which writes JSON to a TextWriter call by call, and JsonFragment, which
 * collects such output as a text of its own. Inside an object each value needs a key, given by Put
 * or by ObjectKey before the write, and a begin is closed by the end of the same kind. Calls that
 * break this order throw InvalidOperationException. Text handed over as ready JSON is scanned
 * first, and malformed text is refused with ArgumentException.
 */
using Brisko.Core.JsonUtil;

namespace Lexaloo.Tests.Kit;

public class JsonWriterTest
{
    [Fact]
    public void A_record_is_written_member_by_member()
    {
        // The array is built and closed on its own, then goes whole into the player as the value
        // of one key.
        var tags = new JsonFragment();
        tags.ArrayBegin();
        tags.Write("a");
        tags.WriteNull();
        tags.ArrayEnd();

        var player = new JsonFragment();
        player.ObjectBegin();
        player.Put("name", "Zoë \"Z\"");
        player.Put("score", -12);
        player.Put("rating", 0.1 + 0.2);
        player.Put("online", true);
        player.PutNull("club");
        player.Put("tags", tags);
        // The text loses the blanks around its tokens, but its numbers are copied as they are
        // written: 2.5e3 does not become 2500.
        player.PutSerialized("board", """ { "rows" : [ 1, 2.5e3, "x" ] } """);
        player.ObjectEnd();

        // The ë stays as it is here, whereas Json.Serialize writes it as an escape.
        Assert.Equal(
            """
            {"name":"Zoë \"Z\"","score":-12,"rating":0.3,"online":true,"club":null,"tags":["a",null],"board":{"rows":[1,2.5e3,"x"]}}
            """,
            player.ToString()
        );
    }

    [Fact]
    public void People_get_lines_and_tabs_in_texts_written_before_too()
    {
        // A StringWriter otherwise takes the line ending of the platform, and the expected text
        // has \n.
        using var output = new StringWriter { NewLine = "\n" };
        var writer = new JsonWriter(output, prettyPrint: true);

        writer.ObjectBegin();
        writer.Put("a", 1);
        // The object is still open, so the text continues it with a key and a value instead of
        // being a value itself. The writer adds the comma before it and lays out its nested levels
        // with tabs as if they had been written by calls.
        writer.WriteSerialized("""  "b":  [true,{"c":null}] """);
        writer.ObjectEnd();

        Assert.Equal("{\n\t\"a\":1,\n\t\"b\":[\n\t\ttrue,\n\t\t{\n\t\t\t\"c\":null\n\t\t}\n\t]\n}", output.ToString());
    }

    /// <summary>
    /// Quotes, backslashes and control characters are escaped, among them U+0085 outside ASCII, but
    /// the slash and the letter é are not. The expected text is a raw literal, so its backslashes
    /// are those of the output.
    /// </summary>
    [Theory]
    [InlineData("a\t\"/\\\u0001é\u0085", """a\t\"/\\\u0001é\u0085""")]
    [InlineData("", "")]
    public void Only_what_must_be_is_escaped(string text, string written)
    {
        var fragment = new JsonFragment();
        fragment.Write(text);

        Assert.Equal($"\"{written}\"", fragment.ToString());
    }

    /// <summary>
    /// Each row pairs a message with a run of calls whose last one is out of place.
    /// </summary>
    public static TheoryData<string, Action<JsonWriter>> Misuses =>
        new()
        {
            {
                "Attempted to write a value when an object key was expected.",
                writer =>
                {
                    writer.ObjectBegin();
                    writer.Write(1);
                }
            },
            {
                "Attempted to write a value when an object key was expected.",
                writer =>
                {
                    writer.ObjectBegin();
                    // The inner object uses up this key as its value's key, and then needs a key
                    // of its own before the 1.
                    writer.ObjectKey("a");
                    writer.ObjectBegin();
                    writer.Write(1);
                }
            },
            {
                "Attempted to end an object while inside an array.",
                writer =>
                {
                    writer.ArrayBegin();
                    writer.ObjectEnd();
                }
            },
            {
                "Attempted to end an array while inside an object.",
                writer =>
                {
                    writer.ObjectBegin();
                    writer.ArrayEnd();
                }
            },
            { "Attempted to end an array while not in an array.", writer => writer.ArrayEnd() },
            { "Attempted to end an object while not in an object.", writer => writer.ObjectEnd() },
        };

    [Theory]
    [MemberData(nameof(Misuses), DisableDiscoveryEnumeration = true)]
    public void What_does_not_fit_throws(string message, Action<JsonWriter> misuse)
    {
        // The output is discarded, because the writer has to find the misuse from its own record
        // of what is open, not from the text.
        var error = Assert.Throws<InvalidOperationException>(() => misuse(new JsonWriter(TextWriter.Null)));

        Assert.Equal(message, error.Message);
    }

    [Theory]
    [InlineData("1 2", "Unexpected number start 2 in serialized json string at index 2")]
    [InlineData("1 \"a\"", "Unexpected string start in serialized json string at index 2")]
    [InlineData("[1][2]", "Unexpected array start in serialized JSON string at index 3")]
    [InlineData("{}{}", "Unexpected object start in serialized JSON string at index 2")]
    [InlineData("[1,]", "Serialized JSON string will unexpectedly terminate an array at index 3")]
    [InlineData("[1}", "Serialized JSON string will unexpectedly terminate an object at index 2")]
    [InlineData("}", "Serialized JSON string will unexpectedly terminate an object at index 0")]
    [InlineData("[,1]", "Unexpected comma in serialized JSON string at index 1")]
    [InlineData("1,", "Ending comma in serialized JSON string")]
    [InlineData("[\"a\":1]", "Unexpected colon not after a string terminator for an object key at index 4")]
    [InlineData("1+2", "Serialized json string has + not at beginning or immediately after exponent at index 1")]
    [InlineData("1.2.3", "Serialized json string has an unexpected decimal at index 3")]
    [InlineData("1e2e3", "Serialized JSON string has a number with multiple exponents at index 3")]
    [InlineData("1x", "Unexpected character x in serialized JSON string at index 1")]
    [InlineData("x", "Unexpected character 'x' in serialized JSON string at index 0")]
    [InlineData("nul", "Unexpected token in serialized JSON string at index 0")]
    [InlineData("\"a", "String unterminated in serialized JSON string")]
    [InlineData("\"a\\", "String unterminated in serialized JSON string")]
    [InlineData("\"\n\"", "Unescaped control character 10 found in JSON string at index 1")]
    [InlineData("\"\\a\"", "Unexpected escape sequence \\a in JSON string at index 1")]
    [InlineData("\"\\u12", "Unexpected end of string where hex digit is expected in serialized JSON string at index 2")]
    [InlineData("\"\\u12x4\"", "Unexpected character x where hex digit expected in serialized JSON string at index 5")]
    public void Malformed_text_is_not_taken_over(string text, string problem)
    {
        var error = Assert.Throws<ArgumentException>(() => new JsonFragment(text));

        // The whole message is compared, so the exception cannot carry a parameter name, which
        // .NET would append to it.
        Assert.Equal($"{problem}.  String: {text}", error.Message);
    }

    /// <summary>
    /// Without the C# escapes, the first text is an escaped backslash, an escaped quote and the
    /// closing quote. Taking the escapes in pairs leaves the last quote to end the string. The
    /// second text keeps its capital E, its plus sign and the mixed case of its hex digits.
    /// </summary>
    [Theory]
    [InlineData("\"\\\\\\\"\"")]
    [InlineData("[-1.5E+10,true,{\"a\":{}},\"\\u00eB\"]")]
    public void Wellformed_text_is_taken_over(string text) => Assert.Equal(text, new JsonFragment(text).ToString());

    [Fact]
    public void A_text_may_leave_its_array_open()
    {
        // The constructor has to remember the array as open, or ArrayEnd would throw as it does
        // outside an array. An unclosed string, by contrast, is refused.
        var fragment = new JsonFragment("[1,2");
        fragment.ArrayEnd();

        Assert.Equal("[1,2]", fragment.ToString());
    }

    [Fact]
    public void Fragments_are_equal_by_their_text()
    {
        // Null gives an empty fragment that can still be written to.
        var empty = new JsonFragment(null);
        empty.Write("a");

        // A text taken over equals the same text written by calls. The hash codes must agree too,
        // or equal fragments would miss each other in a dictionary or a set.
        Assert.Equal(new JsonFragment("\"a\""), empty);
        Assert.Equal(new JsonFragment("\"a\"").GetHashCode(), empty.GetHashCode());
        Assert.NotEqual(new JsonFragment("\"b\""), empty);
    }
}

/*
 * Checks Json, which turns plain values, maps and sequences into text with Serialize or
 * SerializeHumanReadable and back with Deserialize. Where JsonReader throws, Deserialize answers
 * the malformed texts tested here with null, and it puts null in place of a number it cannot parse
 * and logs that. What it forgives is checked by serializing the result again, so that test depends
 * on both directions.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;

namespace Lexaloo.Tests.Kit;

public class JsonTest
{
    [Fact]
    public void Plain_values_become_json_and_come_back()
    {
        // To come back equal, the id must return as a long: it is 2^53 + 1, which a double cannot
        // hold. The ë is written as an escape, so the round trip covers decoding it too.
        var game = new Dictionary<string, object?>
        {
            ["id"] = 9007199254740993,
            ["rating"] = 1503.25,
            ["opponent"] = "Zoë \"Z\"\n",
            ["winner"] = null,
            ["moves"] = new List<object?>
            {
                new Dictionary<string, object?> { ["word"] = "QUIZ" },
                true,
            },
        };

        var text = Json.Serialize(game);

        Assert.Equal(
            """
            {"id":9007199254740993,"rating":1503.25,"opponent":"Zo\u00eb \"Z\"\n","winner":null,"moves":[{"word":"QUIZ"},true]}
            """,
            text
        );
        Assert.Equal(game, Json.Deserialize(text));
    }

    /// <summary>
    /// As a double, 0.1 + 0.2 is 0.30000000000000004, so the expected 0.3 shows that the last
    /// digits are rounded off. A decimal keeps its trailing zero, an enum is written by its name,
    /// and int keys become quoted text.
    /// </summary>
    public static TheoryData<object?, string> Values =>
        new()
        {
            { 0.1 + 0.2, "0.3" },
            { 1e20, "1E+20" },
            { 0.1f, "0.1" },
            { double.NaN, "NaN" },
            { -3, "-3" },
            { (byte)7, "7" },
            { 1.50m, "1.50" },
            { 'x', "\"x\"" },
            { LogLevel.Warn, "\"Warn\"" },
            { "\b\t\n\f\r\u0001/~\u007f", "\"\\b\\t\\n\\f\\r\\u0001/~\\u007f\"" },
            {
                new HashSet<int> { 1, 2 },
                "[1,2]"
            },
            {
                new Dictionary<int, string> { [1] = "a" },
                "{\"1\":\"a\"}"
            },
        };

    [Theory]
    [MemberData(nameof(Values), DisableDiscoveryEnumeration = true)]
    public void Every_kind_of_value_has_its_json(object? value, string json) =>
        Assert.Equal(json, Json.Serialize(value));

    [Fact]
    public void People_get_a_line_a_member()
    {
        var map = new Dictionary<string, object?>
        {
            ["a"] = 1,
            ["b"] = new Dictionary<string, object?> { ["c"] = new[] { 1, 2 } },
        };

        Assert.Equal("{\n\t\"a\" : 1,\n\t\"b\" : {\n\t\t\"c\" : [1,2]\n\t}\n}", $"{new JsonToStringWrapper(map)}");
        // An empty map still gets both line breaks, the one behind the opening brace and the one
        // before the closing brace.
        Assert.Equal("{\n\n}", Json.SerializeHumanReadable(new Dictionary<string, object?>()));
    }

    [Fact]
    public void A_sequence_that_fails_keeps_what_it_yielded()
    {
        // The exception comes when the second element is asked for and 1 has already been taken.
        // The serializer has to swallow it and still close the array.
        static IEnumerable<int> Failing()
        {
            yield return 1;
            throw new IOException("cut off");
        }

        Assert.Equal("[1]", Json.Serialize(Failing()));
    }

    [Fact]
    public void A_map_that_holds_itself_is_an_exception()
    {
        var map = new Dictionary<string, object?>();
        map["self"] = new List<object?> { map };

        // The map reaches itself through the list, so the recursion has no end. This exception can
        // be caught, whereas a real stack overflow would end the process.
        Assert.Throws<InsufficientExecutionStackException>(() => Json.Serialize(map));
    }

    [Theory]
    [InlineData("""{"a":1""")]
    [InlineData("""{a:1}""")]
    [InlineData("""{"a" 1}""")]
    [InlineData("""{"a":[1}""")]
    [InlineData("""{"a":{"b":1}""")]
    [InlineData("[1 abc]")]
    [InlineData("[[1 abc], 2]")]
    [InlineData("[:]")]
    [InlineData("[1}")]
    [InlineData("\"abc")]
    [InlineData("\"abc\\")]
    [InlineData("\"\\u12\"")]
    [InlineData("\"\\u12x4\"")]
    [InlineData("\"\\u12")]
    [InlineData("")]
    [InlineData("abc")]
    [InlineData(null)]
    public void Malformed_text_has_no_value(string? json) => Assert.Null(Json.Deserialize(json));

    /// <summary>
    /// Missing, doubled and trailing commas are passed over, a missing value becomes null, and the
    /// last of two equal keys wins. The unknown escape \a yields nothing, so only A and / remain.
    /// 12345678901234567890 is above long.MaxValue and becomes null.
    /// </summary>
    [Theory]
    [InlineData("[1 2,,3,]", "[1,2,3]")]
    [InlineData("""{,"a":1 "b":2,}""", """{"a":1,"b":2}""")]
    [InlineData("""{"a":undefined,"b":,"c":1}""", """{"a":null,"b":null,"c":1}""")]
    [InlineData("""{"a":1} and more""", """{"a":1}""")]
    [InlineData("""{"a":1,"a":2}""", """{"a":2}""")]
    [InlineData("\"\\a\\u0041\\/\"", "\"A/\"")]
    [InlineData("[12345678901234567890, 1x, 1.2.3]", "[null,null,null]")]
    public void What_can_be_forgiven_is(string json, string understood) =>
        Assert.Equal(understood, Json.Serialize(Json.Deserialize(json)));

    [Fact]
    public void Numbers_that_are_none_are_logged_once_a_text()
    {
        using var log = new RecordedLog();

        Json.Deserialize("[12345678901234567890, 1x, 1.2.3]");

        // Three numbers fail but there is one entry, and its exception is that of the first.
        Assert.Equal("QMiniJSON Int64.Parse threw an exception: ", Assert.Single(log.Texts));
        Assert.Contains("12345678901234567890", log.Messages[0].Exception!.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void What_is_nested_too_deep_has_no_value()
    {
        Assert.NotNull(Json.Deserialize(new string('[', 512) + new string(']', 512)));
        Assert.Null(Json.Deserialize(new string('[', 513) + new string(']', 513)));
        // A million objects are opened and none is closed, so this has to give up without first
        // recursing to the innermost one.
        Assert.Null(Json.Deserialize(string.Concat(Enumerable.Repeat("{\"a\":", 1_000_000))));
    }
}

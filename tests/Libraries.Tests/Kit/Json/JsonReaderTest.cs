/*
 * Checks a JSON reader in its two ways of use: pulled token by token, as ReadPlayer and ReadGames
 * do, or asked for a whole value with ReadObject, ReadList or ReadDictionary. A reader keeps its
 * position between calls, so the order of the calls must follow the order of the text. The tests
 * pin down the values, the tolerated slips, the limits on size and depth, and the message and
 * position carried by a ParseException. Each test builds its own readers, and no state is shared
 * between tests.
 */
using System.Globalization;
using Brisko.Core.JsonUtil;

namespace Lexaloo.Tests.Kit;

public class JsonReaderTest
{
    [Fact]
    public void A_record_is_read_member_by_member()
    {
        var reader = new JsonReader(
            """
            { "name": "Zo\u00eb", "club": {"id": 7, "tags": ["a", {}]}, "score": -12,
              "games": [9007199254740993, null], "online": true }
            """
        );

        var player = ReadPlayer(reader)!;

        Assert.Equal(("Zoë", -12, true), (player.Name, player.Score, player.Online));
        // 9007199254740993 is 2^53 + 1, which a double would round to 9007199254740992, so this
        // fails if longs are ever read by way of a double.
        Assert.Equal([9007199254740993, null], player.Games);
    }

    private sealed class Player
    {
        public string? Name { get; set; }
        public int? Score { get; set; }
        public bool? Online { get; set; }
        public List<long?> Games { get; } = [];
    }

    /// <summary>
    /// Gives null when ReadObjectStart finds no object to enter. Otherwise it consumes the object
    /// up to its end, where ReadKey returns null.
    /// </summary>
    private static Player? ReadPlayer(JsonReader reader)
    {
        if (!reader.ReadObjectStart())
            return null;

        var player = new Player();
        // Each branch has to consume exactly the value behind its key, or the next ReadKey would
        // start in the wrong place. Keys without a member, such as "club", therefore go to
        // IgnoreObject, which skips a nested value whole.
        while (reader.ReadKey() is { } key)
        {
            if (key == "name")
                player.Name = reader.ReadString()?.ToString();
            else if (key == "score")
                player.Score = reader.ReadInt();
            else if (key == "online")
                player.Online = reader.ReadBool();
            else if (key == "games")
                ReadGames(reader, player.Games);
            else
                reader.IgnoreObject();
        }
        return player;
    }

    private static void ReadGames(JsonReader reader, List<long?> games)
    {
        // ReadArrayInitial tells whether there is a first element and ReadArrayNext whether
        // another follows, so an empty array adds nothing. A false from ReadArrayStart leaves the
        // list as it is.
        if (reader.ReadArrayStart())
            for (var more = reader.ReadArrayInitial(); more; more = reader.ReadArrayNext())
                games.Add(reader.ReadLong());
    }

    [Fact]
    public void A_whole_text_becomes_maps_and_lists()
    {
        // The key "b" comes twice: the later null replaces the map, and the key is still listed
        // once. Whole numbers come out as doubles here, hence 1.0 for 1.
        var map = new JsonReader(
            """{"a": [1, -2.5, "x", true, false, null, [], {}], "b": {"c": "d"}, "b": null}"""
        ).ReadDictionary();

        Assert.Equal(["a", "b"], map!.Keys);
        Assert.Equal(
            new List<object?>
            {
                1.0,
                -2.5,
                "x",
                true,
                false,
                null,
                new List<object?>(),
                new Dictionary<string, object?>(),
            },
            map["a"]
        );
        Assert.Null(map["b"]);
    }

    /// <summary>
    /// A huge exponent must not wrap round: 1e999999999999 is infinity, yet a zero before the same
    /// exponent stays 0. 9007199254740993 lies halfway between two doubles and goes to the even
    /// one, 9007199254740992.
    /// </summary>
    [Theory]
    [InlineData("0", 0)]
    [InlineData("1e2", 100)]
    [InlineData("1.25E-2", 0.0125)]
    [InlineData("-1.5e+3", -1500)]
    [InlineData("0e5", 0)]
    [InlineData("0.3", 0.3)]
    [InlineData("123456789012", 123456789012)]
    [InlineData("9007199254740993", 9007199254740992)]
    [InlineData("0.1000000000000000055511151231257827", 0.1)]
    [InlineData("1.7976931348623157e308", double.MaxValue)]
    [InlineData("5e-324", double.Epsilon)]
    [InlineData("1e999999999999", double.PositiveInfinity)]
    [InlineData("0.0e999999999999", 0)]
    [InlineData("1.0e-999999999999", 0)]
    // Sloppy writers' numbers.
    [InlineData("[1.]", 1)]
    [InlineData("[1e]", 1)]
    [InlineData("1e-+2", 0.01)]
    public void Numbers_are_read_to_the_last_digit(string text, double expected)
    {
        var value = new JsonReader(text).ReadObject();

        // "1." and "1e" stand inside an array because they are errors at the very end of a text,
        // as the malformed cases show. Their list is unwrapped to compare the number.
        Assert.Equal(expected, value is List<object?> list ? list[0] : value);
    }

    [Fact]
    public void A_whole_zero_has_no_sign()
    {
        // 0.0 and -0.0 compare as equal, so only the sign bit can tell them apart.
        Assert.False(double.IsNegative((double)new JsonReader("-0").ReadObject()!));
        Assert.True(double.IsNegative((double)new JsonReader("-0.0").ReadObject()!));
    }

    [Theory]
    [InlineData("""{"a":1 "b":2}""")]
    [InlineData("""{,"a":1,"b":2}""")]
    public void Commas_in_an_object_may_be_missing_or_come_first(string text) =>
        Assert.Equal(["a", "b"], new JsonReader(text).ReadDictionary()!.Keys);

    /// <summary>
    /// An unexpected token is reported with the position behind it: in "[1 2]" the 2 is at index 3
    /// and the position is 4. A bad character in a number or an escape is reported at its own
    /// index, as the x of "1x" at 1.
    /// </summary>
    [Theory]
    [InlineData("", 0, "Cannot get token")]
    [InlineData("[1, ", 4, "Cannot get token")]
    [InlineData("[", 1, "Cannot peek token")]
    [InlineData("[1,]", 4, "Unexpected token: ArrayEnd")]
    [InlineData("[1 2]", 4, "Unexpected token 'Number' expected 'Comma'")]
    [InlineData("""{"a":1,}""", 8, "Unexpected token 'ObjectEnd' expected 'Text'")]
    [InlineData("""{"a" 1}""", 6, "Unexpected token 'Number' expected 'Colon'")]
    [InlineData("{a:1}", 2, "Unexpected token 'Undefined' expected 'Text'")]
    [InlineData("[…]", 2, "Unexpected token: Undefined")]
    [InlineData("[nul]", 2, "Unexpected string when null expected at '1'")]
    [InlineData("[truth]", 2, "Unexpected string when bool expected at '1'")]
    [InlineData("\"", 1, "Dummy input string")]
    [InlineData("\"abc", 4, "Unbalanced input string")]
    [InlineData("\"abc\\", 5, "Unbalanced input string")]
    [InlineData("\"abc\\\"", 6, "Unbalanced input string")]
    [InlineData("-", 1, "Unexpected end of json after the '-' sign")]
    [InlineData("-x", 1, "Invalid char 'x' immediately after a sign char")]
    [InlineData("01", 0, "Leading 0 is detected while parsing a number")]
    [InlineData("1x", 1, "Unexpected character after number")]
    [InlineData("1.", 2, "Unexpected character after number")]
    [InlineData("1e", 2, "Unexpected character after number")]
    [InlineData("1e+", 3, "Unexpected character after number")]
    [InlineData("\"a\\q\"", 3, "Invalid escape sequence 'q' at pos 3.")]
    [InlineData("\"\\u00g0\"", 5, "Invalid hex character at position 5.")]
    [InlineData("\"\\u00\"", 5, "Invalid hex character at position 5.")]
    public void Malformed_text_is_reported_with_its_position(string text, int position, string message)
    {
        // The reader is made inside the delegate, so an error counts whether it comes from the
        // constructor or from the reading.
        var error = Assert.Throws<ParseException>(() => new JsonReader(text).ReadObject());

        Assert.Equal((position, message), (error.Location.Position, error.Message));
    }

    [Theory]
    [InlineData("2147483647", 2147483647, null)]
    [InlineData("-2147483648", -2147483648, null)]
    [InlineData("-0", 0, null)]
    [InlineData("null", null, null)]
    [InlineData("2147483648", null, "The number exceeds the range of int type")]
    [InlineData("-2147483649", null, "The number exceeds the range of int type")]
    [InlineData("99999999999999999999999", null, "The number exceeds the range of int type")]
    [InlineData("1.5", null, "Unexpected character after int number")]
    [InlineData("01", null, "Leading 0 is detected while parsing an int value")]
    [InlineData("-a", null, "ParseInt failed. Invalid char 'a' immediately after a sign char")]
    [InlineData("\"1\"", null, "Unexpected token 'Text' expected 'Null, Number'")]
    public void Integers_are_whole_and_in_range(string text, int? expected, string? message)
    {
        var reader = new JsonReader(text);

        // The message decides which way a row goes, because a null expectation is also the right
        // result for the text "null".
        if (message == null)
            Assert.Equal(expected, reader.ReadInt());
        else
            Assert.Equal(message, Assert.Throws<ParseException>(() => reader.ReadInt()).Message);
    }

    /// <summary>
    /// The magnitude of long.MinValue is one more than long.MaxValue, so collecting the digits as a
    /// positive long and negating them at the end would overflow.
    /// </summary>
    [Theory]
    [InlineData(long.MaxValue)]
    [InlineData(long.MinValue)]
    public void Longs_keep_every_digit(long value) =>
        Assert.Equal(value, new JsonReader(value.ToString(CultureInfo.InvariantCulture)).ReadLong());

    [Theory]
    [InlineData("[", "]")]
    [InlineData("""{"a":""", "}")]
    public void Nesting_is_limited(string begin, string end)
    {
        // Nested(2) gives "[[1]]" for the brackets, so the number of levels is the number of
        // containers open at once.
        string Nested(int levels) =>
            string.Concat(Enumerable.Repeat(begin, levels)) + "1" + string.Concat(Enumerable.Repeat(end, levels));

        Assert.NotNull(new JsonReader(Nested(512)).ReadObject());
        Assert.Throws<ParseException>(() => new JsonReader(Nested(513)).ReadObject());
        // Skipping has to obey the limit as well: unlimited recursion over 100,000 levels could
        // overflow the stack, which .NET cannot catch and which would end the test run.
        Assert.Throws<ParseException>(() => new JsonReader(Nested(100_000)).IgnoreObject());
        // Only what is open counts.
        Assert.NotNull(new JsonReader($"[{string.Join(',', Enumerable.Repeat(Nested(400), 3))}]").ReadObject());
    }

    [Fact]
    public void A_text_compares_by_its_letters_whatever_its_escapes()
    {
        // In a raw literal the backslash reaches the reader, so the first text has 7 characters as
        // written and 2 once decoded.
        var reader = new JsonReader("""["a\u0041", "aA"]""");
        reader.ReadArrayStart();
        var escaped = reader.ReadString()!.Value;
        reader.ReadArrayNext();
        var plain = reader.ReadString()!.Value;

        Assert.True(escaped == "aA" && plain == "aA" && plain != "aa");
        Assert.Equal((2, 7), (escaped.Length, escaped.EscapedLength));
        // Equals keeps the two spellings apart although both match "aA" with the == operator, so
        // one comparison cannot replace the other.
        Assert.False(escaped.Equals(plain));
    }

    [Fact]
    public void A_copy_looks_ahead()
    {
        var reader = new JsonReader("[1, 2, 3]");
        reader.ReadArrayStart();
        var ahead = new JsonReader(reader);
        // Only the copy moves on to the 3. A null from ReadInt would end the loop too, since null
        // < 3 is false.
        while (ahead.ReadInt() < 3)
            ahead.ReadArrayNext();

        Assert.Equal(1, reader.ReadInt());
    }

    [Fact]
    public void A_location_shows_the_text_around_it()
    {
        var text = $"[\n\t{new string('1', 40)}x{new string('2', 40)}]";

        var error = Assert.Throws<ParseException>(() => new JsonReader(text).ReadList());

        Assert.Equal($"(41,1) {new string('1', 32)}^x{new string('2', 31)}", error.Location.ToString());
        Assert.Equal(new string('1', 40), error.LastToken);
    }

    [Fact]
    public void Objects_of_one_kind_of_value_become_typed_maps()
    {
        var reader = new JsonReader("""{"a": 1, "b": 2}""");

        // The delegate is handed the reader for each value and has to consume just that value.
        // ReadInt returns int?, which makes the values of the map nullable.
        var map = JsonReaderUtils.ParseDictionary(reader, r => r.ReadInt());

        Assert.Equal(new Dictionary<string, int?> { ["a"] = 1, ["b"] = 2 }, map);
    }
}

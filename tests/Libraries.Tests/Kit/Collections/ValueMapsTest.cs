using Brisko.Core.JsonUtil;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class ValueMapsTest
{
    private readonly Dictionary<string, object?> _game = new JsonReader(
        """
        {
          "text": "42", "half": 2.5, "more": 3.5, "word": "abc", "huge": 1e300, "flag": true, "nothing": null,
          "map": {"inner": [1, {"a": 1}]},
          "list": [1, "2", "x", null]
        }
        """
    ).ReadDictionary()!;

    [Theory]
    [InlineData("text", 42)]
    [InlineData("half", 2)]
    [InlineData("more", 4)]
    [InlineData("flag", 1)]
    [InlineData("word", -1)]
    [InlineData("huge", -1)]
    [InlineData("map", -1)]
    [InlineData("nothing", -1)]
    [InlineData("missing", -1)]
    public void Numbers_are_read_from_what_was_sent(string key, int expected)
    {
        Assert.Equal(expected, CollectionsUtil.GetInt(_game, key, -1));
        Assert.Equal(expected, CollectionsUtil.GetLong(_game, key, -1));
        Assert.Equal(expected == -1 ? null : expected, CollectionsUtil.GetNullableInt(_game, key));
    }

    [Fact]
    public void Values_of_any_kind_are_read_or_replaced()
    {
        Assert.Equal(2.5, CollectionsUtil.GetDouble(_game, "half"));
        Assert.Equal(2.5m, CollectionsUtil.GetDecimal(_game, "half", 0));
        Assert.True(CollectionsUtil.GetBool(_game, "flag"));
        Assert.Equal("2.5", CollectionsUtil.GetString(_game, "half"));
        Assert.Equal("none", CollectionsUtil.GetString(_game, "nothing", "none"));
        Assert.Single(CollectionsUtil.GetDictionaryOrDefault(_game, "map"));
        Assert.Empty(CollectionsUtil.GetDictionaryOrDefault(_game, "text"));
        Assert.Equal([1, 2, 0], CollectionsUtil.GetList<int>(_game, "list"));
        Assert.Equal(["1", "2", "x", ""], CollectionsUtil.GetList<string>(_game, "list")!);
        Assert.Empty(CollectionsUtil.GetListOrDefault<int>(_game, "text"));
        // A double is no int until it is converted.
        Assert.Equal(7, CollectionsUtil.GetOrDefault(_game, "half", 7));
        Assert.Equal(7, CollectionsUtil.GetInt(_game, null!, 7));
    }

    [Fact]
    public void What_must_be_there_is_missed_aloud()
    {
        string MessageOf(Action read) => Assert.ThrowsAny<Exception>(read).Message;

        Assert.Equal(42, CollectionsUtil.GetIntOrThrow(_game, "text"));
        Assert.Equal(
            "The given dictionary does not have an entry for missing",
            MessageOf(() => CollectionsUtil.GetStringOrThrow(_game, "missing"))
        );
        Assert.Equal(
            "The value for nothing in the dictionary was null.",
            MessageOf(() => CollectionsUtil.GetLongOrThrow(_game, "nothing"))
        );
        Assert.Equal(
            "The value for word is not of type System.Int32: abc, actual type: System.String",
            MessageOf(() => CollectionsUtil.GetObjectOrThrow<int>(_game, "word"))
        );
        Assert.Throws<FormatException>(() => CollectionsUtil.GetIntOrThrow(_game, "word"));
        Assert.Throws<FormatException>(() => CollectionsUtil.GetListOrThrow<int>(_game, "list"));
    }

    [Fact]
    public void A_copy_shares_no_map_and_no_list()
    {
        var copy = CollectionsUtil.CloneDictionary(_game);
        Assert.Equal(_game, copy);

        var inner = CollectionsUtil.GetDictionary(copy, "map")!["inner"] as List<object?>;
        ((Dictionary<string, object?>)inner![1]!).Clear();

        Assert.Equal("""{"inner":[1,{"a":1}]}""", Json.Serialize(_game["map"]));
    }

    [Fact]
    public void Only_what_fits_is_visited()
    {
        var seen = new List<string>();
        CollectionsUtil.SafeForEach(_game, (string key, int value) => seen.Add($"{key}={value}"));
        CollectionsUtil.SafeForEach((List<object?>)_game["list"]!, (int value) => seen.Add($"{value}"));
        CollectionsUtil.SafeForEach(new List<string?> { "a", null, "b" }, value => seen.Add(value));

        Assert.Equal(["text=42", "half=2", "more=4", "flag=1", "1", "2", "a", "b"], seen);
    }
}

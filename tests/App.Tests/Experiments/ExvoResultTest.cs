/*
 * Tests how ExvoResult turns the texts in variables and the JSON values in exvoConfig into the
 * type that a caller asks for, and falls back on the caller's default.
 */
using Lexaloo.App;
using Newtonsoft.Json;

namespace Lexaloo.Tests.App;

public class ExvoResultTest
{
    private sealed record Box(int Size);

    private readonly ExvoResult _result = JsonConvert.DeserializeObject<ExvoResult>(
        """
        {
          "experiment": "lxo3_guilds",
          "variant": "b",
          "variables": {"on": " True", "size": "7", "share": "0.5", "name": "7", "box": "{\"Size\":3}", "bad": "{"},
          "exvoConfig": {"half": 2.5, "on": 1, "size": "many", "deep": {"Size": 4}}
        }
        """
    )!;

    [Fact]
    public void Variables_are_read_as_the_type_that_is_asked_for()
    {
        Assert.True(_result.GetOrDefaultVariable("on", false));
        // size stands in both sources, as "7" and as "many", and the one from variables is
        // returned.
        Assert.Equal(7, _result.GetOrDefaultVariable("size", 1));
        Assert.Equal("7", _result.GetOrDefaultVariable("name", ""));
        Assert.Equal(7L, _result.GetOrDefaultVariable("name", 0L));
        Assert.Equal(0.5f, _result.GetOrDefaultVariable("share", 0f));
        // Cutting and rounding to even both turn 2.5 into 2, so this doesn't settle which is used.
        Assert.Equal(2, _result.GetOrDefaultVariable("half", 0));
        Assert.Equal(2.5f, _result.GetOrDefaultVariable("half", 0f));
    }

    [Fact]
    public void What_is_missing_or_no_such_value_has_the_default()
    {
        Assert.Equal(9, _result.GetOrDefaultVariable("missing", 9));
        // The text "0.5" is no int and gives the default, whereas the JSON number 2.5 above is
        // converted.
        Assert.Equal(9, _result.GetOrDefaultVariable("share", 9));
        Assert.Equal("x", new ExvoResult("lxo3_guilds", "b", null).GetOrDefaultVariable("name", "x"));
        // The text is an object that breaks off, which must give null rather than an exception.
        Assert.Null(_result.GetJSONVariable<Box>("bad"));
    }

    [Fact]
    public void Objects_are_read_from_both_sources() =>
        Assert.Equal((3, 4), (_result.GetJSONVariable<Box>("box")!.Size, _result.GetJSONVariable<Box>("deep")!.Size));
}

/*
 * Checks that AppInfo.Read takes names and platforms in any of the cases used here, passes over an
 * unknown member and leaves the rest at their defaults.
 */
using Brisko.Core.Platform;
using Lexaloo.App;

namespace Lexaloo.Tests;

public sealed class AppInfoTest
{
    [Fact]
    public void Whoever_publishes_the_game_writes_what_is_other_than_usual()
    {
        const string written =
            """{ "ServerAddress": "https://words.test", "linePort": 9000, "Platform": "ios", "Note": 1 }""";
        var expected = new AppInfo
        {
            ServerAddress = "https://words.test",
            LinePort = 9000,
            Platform = Platform.iOS,
        };
        Assert.Equal(expected, AppInfo.Read(written));
        // Text without its closing brace and a word for the port both end in a FormatException.
        Assert.Throws<FormatException>(() => AppInfo.Read(written[..^1]));
        Assert.Throws<FormatException>(() => AppInfo.Read(written.Replace("9000", "\"near\"")));
    }
}

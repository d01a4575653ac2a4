/*
 * Tests that log lines from the back end are added to the usual ones and are kept in the
 * preferences for the next QLoggerConfig. The counts are compared with _usual, which is read from
 * the static Config.Current before the test begins.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests;

public sealed class QLoggerConfigTest
{
    private readonly InMemoryPreferences _preferences = new();
    private readonly int _usual = Config.Current.LogConfigs.Length;

    [Fact]
    public void What_the_back_end_wants_logged_holds_until_it_wants_something_else()
    {
        TestApp.NewProcess();
        using (new QLoggerConfig(_preferences))
        {
            Tell("|enable|Debug|Games|console", "|disable|Info|Games|console");
            Assert.Equal(_usual + 2, Config.Current.LogConfigs.Length);
            // A line with an unknown level leaves the two earlier lines in force.
            Tell("|enable|Loud|Games|console");
            Assert.Equal(_usual + 2, Config.Current.LogConfigs.Length);
        }
        // Disposing takes the lines out of the current configuration but not out of the
        // preferences, so the next instance has them before any event.
        Assert.Equal(_usual, Config.Current.LogConfigs.Length);
        using (new QLoggerConfig(_preferences))
        {
            Assert.Equal(_usual + 2, Config.Current.LogConfigs.Length);
            // An empty list, unlike a line that can't be used, does replace the earlier ones.
            Tell();
            Assert.Equal(_usual, Config.Current.LogConfigs.Length);
        }
    }

    private static void Tell(params string[] lines) =>
        GameEventBus.Instance.Dispatch(
            new ConfigUpdatedEvent(new ConfigModel(new ProtoDatabase(), new() { QLoggerConfig = [.. lines] }), new())
        );
}

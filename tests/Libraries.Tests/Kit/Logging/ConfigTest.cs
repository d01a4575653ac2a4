using System.Text.RegularExpressions;
using Brisko.Core.QLogger;

namespace Lexaloo.Tests.Kit;

[Collection(nameof(ProcessWideState))]
public sealed class ConfigTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly LoggerBase _chat = LoggerFactory.Instance.ForName("Lexaloo.Chat.Messages");
    private readonly LoggerBase _games = LoggerFactory.Instance.ForName("Lexaloo.Games.List");

    public void Dispose()
    {
        _chat.Dispose();
        _games.Dispose();
        _log.Dispose();
        Config.PlayerId = null;
        TestProcess.LogEverything();
    }

    [Fact]
    public void Configuration_lines_choose_who_writes_what()
    {
        var loaded = Config.Load([
            "|enable|Info|^Lexaloo|recorded",
            "|disable|warn|Chat| Recorded , other",
            ";enable;Info;Chat|Mail;recorded;7, 8",
        ]);
        Assert.True(loaded.IsSuccessful);
        Config.Current = loaded.Config;

        LogAll();
        Assert.Equal(["error from chat", "info from games", "warning from games", "error from games"], _log.Texts);

        Config.PlayerId = "8";
        LogAll();
        Assert.Equal(
            ["info from chat", "warning from chat", "error from chat"],
            _log.Texts.Skip(4).Where(text => text.EndsWith("chat", StringComparison.Ordinal))
        );
    }

    [Theory]
    [InlineData("|")]
    [InlineData("")]
    [InlineData(null)]
    [InlineData("|enable|Info|.*")]
    public void A_line_without_all_fields_is_left_out(string? line)
    {
        var loaded = Config.Load([line, "|enable|Info|.*|console"]);

        Assert.Equal(".*", Assert.Single(loaded.Config!.LogConfigs).Pattern!.ToString());
    }

    [Theory]
    [InlineData("|enable|Loud|.*|console")]
    [InlineData("|enable|99999999999|.*|console")]
    [InlineData("|enable|Info|(|console")]
    [InlineData(@"|enable|Info|(a)\1|console")] // would need backtracking
    [InlineData("|enable|Info|((a{0,999}){0,999}){0,999}|console")] // would need much memory
    public void A_line_with_a_bad_level_or_pattern_fails_the_load(string line)
    {
        var loaded = Config.Load(["|enable|Info|.*|console", line]);

        Assert.False(loaded.IsSuccessful);
        Assert.Equal((QLoggerLoadError.InvalidFormat, null), (loaded.Error, loaded.Config));
    }

    [Fact]
    public void A_pattern_from_outside_keeps_no_logger_searching()
    {
        Config.Current = Config.Load(["|enable|Info|^(x+x+)+y|recorded"]).Config;

        using var logger = LoggerFactory.Instance.ForName(new string('x', 10_000));

        Assert.False(logger.IsEnabled(LogLevel.Error));
    }

    [Fact]
    public void A_bad_entry_made_in_safe_mode_never_applies()
    {
        using var written = new StringWriter();
        var console = Console.Out;
        Console.SetOut(written);
        Config.Current = new Config([
            new Config.LogConfig(enable: true, LogLevel.Trace, "(", ["recorded"], null, safeMode: true),
        ]);
        Console.SetOut(console);

        Assert.Contains("Default empty log config was created.", written.ToString());
        Assert.False(_chat.IsEnabled(LogLevel.Error));
        Assert.Throws<RegexParseException>(() => new Config.LogConfig(true, LogLevel.Trace, "(", ["recorded"]));
    }

    [Fact]
    public void Loggers_follow_the_entries_as_they_come_and_go()
    {
        var entry = new Config.LogConfig(enable: false, LogLevel.Error, "Chat", ["recorded"]);

        Assert.True(Config.Current.AddLogConfig(entry));
        Assert.False(Config.Current.AddLogConfig(entry));
        Assert.False(_chat.IsEnabled(LogLevel.Error));

        Assert.True(Config.Current.RemoveLogConfig(entry));
        Assert.False(Config.Current.RemoveLogConfig(entry));
        Assert.True(_chat.IsEnabled(LogLevel.Error));
    }

    [Fact]
    public void Messages_still_reach_their_appender_when_one_before_it_leaves()
    {
        var last = new Lines();
        using var before = new Registered("before", new Lines());
        using var registered = new Registered("last", last);
        Config.Current = new Config([new Config.LogConfig(true, LogLevel.Info, ".*", ["last"])]);

        before.Dispose();
        _games.Info("hello");

        Assert.Equal(["hello"], last.Texts);
    }

    [Fact]
    public void An_appender_takes_the_place_of_the_one_with_its_name()
    {
        var first = new Lines();
        var second = new Lines();
        using var registered = new Registered("spot", first);
        Config.Current = new Config([new Config.LogConfig(true, LogLevel.Info, ".*", ["spot"])]);

        _games.Info("one");
        Assert.True(Config.RegisterAppender(" SPOT ", second));
        _games.Info("two");

        Assert.Equal(["one"], first.Texts);
        Assert.Equal(["two"], second.Texts);
    }

    [Fact]
    public void No_more_than_31_appenders_fit()
    {
        var free = Enumerable.Range(0, 32).TakeWhile(i => Config.RegisterAppender($"extra{i}", new Lines())).Count();
        try
        {
            Assert.NotNull(Config.GetAppender(30));
            Assert.Null(Config.GetAppender(31));
            Assert.Null(Config.GetAppender(-1));
        }
        finally
        {
            for (var i = 0; i < free; i++)
                Assert.True(Config.UnRegisterAppender($"extra{i}"));
        }
    }

    [Fact]
    public void Without_a_configuration_all_goes_to_the_console_from_infos_on()
    {
        Config.Current = null;

        var entry = Assert.Single(Config.Current.LogConfigs);
        Assert.Equal((true, LogLevel.Info, "console"), (entry.Enable, entry.Level, Assert.Single(entry.Appenders)));
        Assert.True(_chat.IsEnabled(LogLevel.Info));
        Assert.False(_chat.IsEnabled(LogLevel.Debug));
    }

    private void LogAll()
    {
        foreach (var (name, logger) in new[] { ("chat", _chat), ("games", _games) })
        {
            logger.Info("info from {0}", name);
            logger.Warn("warning from {0}", name);
            logger.Error("error from {0}", name);
        }
    }

    private sealed class Lines : IAppender
    {
        public List<string> Texts { get; } = [];

        public void WriteMessage(LogLevel level, string name, string message, Exception? e) => Texts.Add(message);
    }

    private sealed class Registered : IDisposable
    {
        private readonly string _name;

        public Registered(string name, IAppender appender)
        {
            _name = name;
            Assert.True(Config.RegisterAppender(name, appender));
        }

        public void Dispose() => Config.UnRegisterAppender(_name);
    }
}

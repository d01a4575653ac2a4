using Brisko.Core.QLogger;

namespace Lexaloo.Tests.Kit;

[Collection(nameof(ProcessWideState))]
public sealed class LogTest : IDisposable
{
    private readonly RecordedLog _log = new();

    public void Dispose()
    {
        _log.Dispose();
        TestProcess.LogEverything();
    }

    [Fact]
    public void A_class_logs_under_its_full_name()
    {
        Log<LogTest>.Info("Started");
        Log<LogTest>.Warn("{0} tries left", 2);
        var error = new InvalidOperationException("gone");
        Log<LogTest>.Error(error, "Lost {0} of {1}", 3, 7);

        Assert.Equal(
            [
                (LogLevel.Info, "Started", null),
                (LogLevel.Warn, "2 tries left", null),
                (LogLevel.Error, "Lost 3 of 7", error),
            ],
            _log.Messages.Select(message => (message.Level, message.Message, message.Exception))
        );
        Assert.All(_log.Messages, message => Assert.Equal("Lexaloo.Tests.Kit.LogTest", message.Name));
    }

    public static TheoryData<string, object?[], string> Formats =>
        new()
        {
            { "kept: {0}", [], "kept: {0}" },
            { "{{0}} is {0}", [7], "{0} is 7" },
            { "{0,4}|{0,-4}|", ["ab"], "  ab|ab  |" },
            { "{0} needs {1}", ["one"], "{0} needs {1}" },
            { "{", ["one"], "{" },
            { "{0}", [null], "(null)" },
            { "{0}", [new object?[] { 1, null, "x" }], "[ { 1 } { (null) } { x } ]" },
            { "{0}", [Array.Empty<int>()], "[ ]" },
            { "{0}", [new Dictionary<int, int>()], "[  ]" },
            {
                "{0}",
                [
                    new Dictionary<string, object>
                    {
                        ["a"] = 1,
                        ["b"] = new List<string> { "x" },
                    },
                ],
                "[ { a=1 }, { b=[ { x } ] } ]"
            },
            { "{0}", [new[] { new Unprintable() }], "[ { (exceptionThrown) } ]" },
        };

    [Theory]
    [MemberData(nameof(Formats), DisableDiscoveryEnumeration = true)]
    public void Values_stand_in_their_places(string message, object?[] values, string expected)
    {
        Log<LogTest>.InfoParams(message, values);

        Assert.Equal([expected], _log.Texts);
    }

    [Fact]
    public void A_list_that_holds_itself_is_cut_off()
    {
        List<object> endless = [];
        endless.Add(endless);

        Log<LogTest>.Info("{0}", endless);

        Assert.Contains("(exceptionThrown)", _log.Texts.Single(), StringComparison.Ordinal);
    }

    [Fact]
    public void An_exception_without_a_place_becomes_that_of_the_message()
    {
        var stray = new InvalidOperationException("stray");

        Log<LogTest>.Error("Failed", stray);
        Log<LogTest>.Error("Failed with {0}", stray);
        Log<LogTest>.Error(new ArgumentException("given"), "Failed", stray);

        var messages = _log.Messages;
        Assert.Equal(("Failed", stray), (messages[0].Message, messages[0].Exception));
        Assert.Equal(($"Failed with {stray}", null), (messages[1].Message, messages[1].Exception));
        Assert.Equal("given", messages[2].Exception!.Message);
        Assert.Equal(
            ["Failed", "Detected exception in incorrectly formatted log:", stray.ToString(), ""],
            messages[2].Message.Split(Environment.NewLine)
        );
    }

    [Fact]
    public void A_costly_text_is_made_only_when_it_is_written()
    {
        var made = 0;
        var costly = () => $"text {++made}";

        Log<LogTest>.Info("{0}", costly);
        Config.Current = new Config([]);
        Log<LogTest>.Info("{0}", costly);

        Assert.Equal(["text 1"], _log.Texts);
        Assert.Equal(1, made);
    }

    [Fact]
    public void What_is_logged_while_a_message_is_written_is_dropped()
    {
        Log<LogTest>.Info("{0}", () =>
        {
            Log<LogTest>.Info("inner");
            return "outer";
        });
        Log<LogTest>.Info("next");

        Assert.Equal(["outer", "next"], _log.Texts);
    }

    [Fact]
    public void Debug_messages_are_never_written()
    {
        Assert.True(Log<LogTest>.Instance.IsEnabled(LogLevel.Debug));

        Log<LogTest>.LogLevel(LogLevel.Debug, null, "hidden");

        Assert.Empty(_log.Texts);
    }

    [Fact]
    public void A_failing_appender_does_not_stop_the_others()
    {
        Config.RegisterAppender("failing", new FailingAppender());
        try
        {
            Config.Current = new Config([new Config.LogConfig(true, LogLevel.Info, ".*", ["failing", "recorded"])]);

            Log<LogTest>.Info("arrives");

            Assert.Equal(["arrives"], _log.Texts);
        }
        finally
        {
            Config.UnRegisterAppender("failing");
        }
    }

    private sealed class Unprintable
    {
        public override string ToString() => throw new InvalidOperationException();
    }

    private sealed class FailingAppender : IAppender
    {
        public void WriteMessage(LogLevel level, string name, string message, Exception? e) =>
            throw new IOException("full");
    }
}

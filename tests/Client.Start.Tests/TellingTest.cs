using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.Common.CrashReports;

namespace Lexaloo.Tests;

public sealed class TellingTest : IDisposable
{
    private readonly TestGame _game = new();
    private readonly ManualTime _time = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Developers_read_what_players_do_and_what_goes_wrong()
    {
        TimeUtil.Clock = _time;
        using var expected = new RecordedLog();
        using var before = new CrashedBefore();
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        try
        {
            Fail();
        }
        catch (InvalidOperationException e)
        {
            Log<TellingTest>.Warn(e, "something odd");
        }

        // He looks into the browser.
        _game.Stage.Stage.Notices.Focus(false);
        using var browser = new HttpClient();
        _game.Until(() =>
        {
            _time.Advance(TimeSpan.FromSeconds(1));
            using var page = browser.Send(
                new HttpRequestMessage(HttpMethod.Get, $"{_game.Backend.Address}_local/status")
            );
            using var reader = new StreamReader(page.Content.ReadAsStream());
            var text = reader.ReadToEnd();
            return text.Contains("warn Lexaloo.Tests.TellingTest: something odd")
                && text.Contains("at Lexaloo.Tests.TellingTest.Fail()")
                && text.Contains("The game crashed. The bridge fell")
                && text.Contains("frames over 30 ms")
                && text.Contains("session_stats &#183; game_states");
        });
    }

    private static void Fail() => throw new InvalidOperationException("nobody knows why");

    private sealed class CrashedBefore : ICrashReporter, IDisposable
    {
        private readonly ICrashReporter? _previous = CrashReporter.Instance;
        private string? _crash = "The bridge fell";

        public CrashedBefore() => CrashReporter.Instance = this;

        public string? TakeLastCrash() => Interlocked.Exchange(ref _crash, null);

        public void LeaveBreadcrumb(string title, IReadOnlyDictionary<string, object?>? details) { }

        public void LogHandledException(Exception e) { }

        public void Dispose() => CrashReporter.Instance = _previous;
    }
}

using Brisko.Core.QLogger;
using Brisko.Core.Util;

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
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Log<TellingTest>.Warn("something odd");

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
                && text.Contains("session_stats &#183; game_states");
        });
    }
}

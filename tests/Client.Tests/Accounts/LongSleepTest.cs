using System.Collections.Concurrent;

namespace Lexaloo.Tests;

/// <summary>A login is good for a week.</summary>
public sealed class LongSleepTest : IDisposable
{
    private const string Renewal = "/token/refresh/v2";

    private readonly TestGame _game = new();
    private readonly ConcurrentQueue<string> _asked = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_comes_back_after_a_week_is_logged_in_anew_before_anything_is_asked_for_him()
    {
        Begin();
        _game.Sleep(TimeSpan.FromDays(8));
        _game.Settle();
        var asked = _asked.Where(static path => path.StartsWith("/hqx/", StringComparison.Ordinal) || IsRenewal(path));
        Assert.True(IsRenewal(asked.First()), string.Join('\n', _asked));
        Assert.Single(_asked, IsRenewal);
    }

    [Fact]
    public void Nobody_is_logged_in_anew_because_somebody_has_set_the_clock()
    {
        Begin();
        _game.Machine.Jump(TimeSpan.FromDays(8));
        _game.Clock.Jump(TimeSpan.FromDays(-8));
        _game.Stage.Run(1);
        _game.Tap("FriendsHomeTab");
        _game.Settle();
        Assert.DoesNotContain(_asked, IsRenewal);
        Assert.Contains(_asked, static path => path.StartsWith("/hqx/", StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_has_no_connection_after_a_week_hears_it_at_once()
    {
        Begin();
        _game.Tap("FriendsHomeTab");
        _game.Tap("FriendCell_02/Play");
        _game.Until(() => _game.Stage.CanTap("CreateGameDialog/Play"));
        _game.NextCut = static _ => Cut.Offline;
        _game.Sleep(TimeSpan.FromDays(8));
        _game.Stage.Tap("CreateGameDialog/Play");
        _game.Stage.Run(1);
        Assert.True(_game.Stage.HasText("On its way"), _game.Stage.Describe());
    }

    private static bool IsRenewal(string path) => path.EndsWith(Renewal, StringComparison.Ordinal);

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Settle();
        _game.NextCut = url =>
        {
            _asked.Enqueue(new Uri(url).AbsolutePath);
            return Cut.None;
        };
    }
}

using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The machine sleeps over the turn of the day while the game stands there.</summary>
public sealed class SleepTest : IDisposable
{
    private readonly TestGame _game = new(time: new(2026, 12, 22, 21, 0, 0, TimeSpan.Zero))
    {
        Device = Device.Phone375 with { Height = 1600 },
    };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_new_days_puzzles_are_there_as_soon_as_it_wakes()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("EventsHomeTab");
        _game.Until(() => _game.Stage.HasText("9 hours left"));

        _game.Machine.Jump(TimeSpan.FromHours(12));
        var woken = _game.Machine.GetUtcNow();
        _game.Until(() => _game.Stage.HasText("21 hours left") && _game.Stage.Has("CrosswordModeCard"));
        Assert.InRange(_game.Machine.GetUtcNow() - woken, TimeSpan.Zero, TimeSpan.FromSeconds(10));
    }
}

namespace Lexaloo.Tests;

/// <summary>The game stays open while one event ends and another begins.</summary>
public sealed class NextEventTest : IDisposable
{
    // On Thursday at 07:00 the race is over, and the tower opens.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 19, 6, 30, 0, TimeSpan.Zero));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_tab_goes_along()
    {
        _game.OpenEvents();
        _game.Until(() => _game.Stage.HasText("Word race"));
        _game.GoTo(new(2026, 3, 19, 6, 59, 57, TimeSpan.Zero));
        _game.Until(() => _game.Stage.HasText("Ghost tower"));
        _game.Until(() => !_game.Stage.HasText("Word race"));
    }
}

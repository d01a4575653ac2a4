using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class MinimizedTest : IDisposable
{
    /// <summary>How long one takes in a window that nobody sees.</summary>
    private static readonly TimeSpan SlowFrame = TimeSpan.FromSeconds(0.25);

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <param name="isMinimized">Else the device is as slow all the time.</param>
    [Theory]
    [InlineData(true, PerformanceLevel.High)]
    [InlineData(false, PerformanceLevel.Low)]
    public void A_game_comes_back_with_all_its_movements(bool isMinimized, PerformanceLevel level)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        if (isMinimized)
            _game.Stage.Stage.Notices.Pause(true);
        for (var passed = TimeSpan.Zero; passed < TimeSpan.FromMinutes(10); passed += SlowFrame)
            _game.Stage.Frame(SlowFrame);
        if (isMinimized)
            _game.Stage.Stage.Notices.Pause(false);
        _game.Settle();
        Assert.Equal(level, PerformanceFeatures.PerformanceLevel);
    }

    [Fact]
    public void Nobody_asks_for_a_player_who_has_not_come_yet()
    {
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("Guest"));
        _game.Stage.Stage.Notices.Pause(true);
        _game.Stage.Stage.Notices.Pause(false);
        // An error would fail the test.
        _game.Settle();
    }
}

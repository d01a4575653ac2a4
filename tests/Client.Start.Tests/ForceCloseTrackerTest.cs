/*
 * Checks by a hand-driven clock and stored preferences when a pause without a return counts as a
 * forced close, and that Tell sets the count back to zero.
 */
using Brisko.Core.Util;
using Lexaloo.Client;

namespace Lexaloo.Tests;

public sealed class ForceCloseTrackerTest
{
    private readonly InMemoryPreferences _preferences = new();
    private readonly ManualTime _clock = new();
    private readonly ForceCloseTracker _tracker;

    public ForceCloseTrackerTest() => _tracker = new ForceCloseTracker(_preferences, _clock, static () => "Gameboard");

    [Theory]
    [InlineData(200, false, 1)]
    [InlineData(400, false, 0)]
    [InlineData(200, true, 0)]
    public void Only_a_game_that_went_in_the_background_was_killed(int seconds, bool isBack, int times)
    {
        _tracker.CheckAndTrackForceClose();
        _tracker.OnApplicationPaused(true);
        if (isBack)
            _tracker.OnApplicationPaused(false);
        _clock.Advance(TimeSpan.FromSeconds(seconds));
        _tracker.CheckAndTrackForceClose();
        // The second check must not count the same pause again. Of the waits tried, 200 seconds
        // still count and 400 don't.
        _tracker.CheckAndTrackForceClose();
        Assert.Equal((times, times > 0 ? "Gameboard" : ""), (_tracker.TimesForceClosed, _tracker.LastForceCloseState));
        _tracker.Tell();
        Assert.Equal(0, _tracker.TimesForceClosed);
    }
}

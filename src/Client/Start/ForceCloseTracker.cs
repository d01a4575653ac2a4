using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;

namespace Lexaloo.Client;

/// <summary>
/// Notices at the next start that the game was killed while it lay in the background, where systems do so without a word.
/// </summary>
/// <param name="describe">Says where the player is.</param>
internal sealed class ForceCloseTracker(PreferencesBase preferences, TimeProvider clock, Func<string> describe)
{
    private const string TimeKey = "ForceCloseTracker::LastBackgroundTime";
    private const string StateKey = "ForceCloseTracker::LastBackgroundState";
    private const string CountKey = "ForceCloseTracker::TimesForceClosed";
    private const string LastStateKey = "ForceCloseTracker::LastForceCloseState";

    // Later nobody can tell why it isn't there any more.
    private static readonly TimeSpan LongestPause = TimeSpan.FromMinutes(5);

    /// <summary>Since it was told last.</summary>
    public int TimesForceClosed => preferences.GetInt(CountKey, 0);

    public string LastForceCloseState => preferences.GetString(LastStateKey);

    public void CheckAndTrackForceClose()
    {
        if (!preferences.HasKey(TimeKey))
            return;
        var state = preferences.GetString(StateKey);
        var pause = clock.GetUtcNow() - DateTimeOffset.FromUnixTimeSeconds(preferences.GetLong(TimeKey));
        Clear();
        if (pause > LongestPause)
            return;
        preferences.SetInt(CountKey, TimesForceClosed + 1);
        preferences.SetString(LastStateKey, state);
        preferences.Save();
        CrashReporter.LeaveBreadcrumb("Force-closed", state);
        Log<ForceCloseTracker>.Warn("The game was killed in the background at: {0}", state);
    }

    public void OnApplicationPaused(bool isPaused)
    {
        if (!isPaused)
        {
            Clear();
            return;
        }
        preferences.SetLong(TimeKey, clock.GetUtcNow().ToUnixTimeSeconds());
        preferences.SetString(StateKey, describe());
        preferences.Save();
    }

    /// <summary>Counts what happened since the last time.</summary>
    public void Tell()
    {
        if (TimesForceClosed == 0)
            return;
        Counters.Count("performance", "force_close_detected", genus: LastForceCloseState, value: TimesForceClosed);
        preferences.DeleteKey(CountKey);
        preferences.DeleteKey(LastStateKey);
        preferences.Save();
    }

    /// <summary>The game is there again, or ends as the player wishes.</summary>
    public void Clear()
    {
        if (!preferences.HasKey(TimeKey))
            return;
        preferences.DeleteKey(TimeKey);
        preferences.DeleteKey(StateKey);
        preferences.Save();
    }
}

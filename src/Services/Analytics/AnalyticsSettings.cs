namespace Brisko.Metrics.Analytics;

/// <param name="AppVersion">By which versions are compared.</param>
public sealed record AnalyticsSettings(string AppId, string AppVersion)
{
    /// <summary>A pause that long ends the session.</summary>
    public TimeSpan NewSessionAfterInactivityTimeSpan { get; init; } = TimeSpan.FromMinutes(15);

    /// <summary>How much of a session is lost at most when the app is killed.</summary>
    public TimeSpan AutoSaveEndSessionAfterTimeSpan { get; init; } = TimeSpan.FromMinutes(1);

    /// <summary>Between two visits in one run of the app.</summary>
    public TimeSpan BetweenVisitLogTimeSpan { get; init; } = TimeSpan.FromHours(12);

    /// <summary>Between two times that the player's language is told.</summary>
    public TimeSpan BetweenLanguageLogTimeSpan { get; init; } = TimeSpan.FromDays(7);

    /// <summary>Between the first two reports of smooth frames.</summary>
    public TimeSpan SendFpsToBackendForHighFrameRatesTimeSpan { get; init; } = TimeSpan.FromMinutes(1);

    /// <summary>Between the first two reports of slow frames.</summary>
    public TimeSpan SendFpsToBackendForLowFrameRatesTimeSpan { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>By how much longer each report waits than the one before.</summary>
    public float FrameRateLimiterMultiplier { get; init; } = 2;

    public TimeSpan SendFpsToBackendMaxDeltaTimeSpan { get; init; } = TimeSpan.FromDays(1);
}

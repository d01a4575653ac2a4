namespace Brisko.Metrics.UserAcquisition;

/// <param name="GameBundleVersion">By which an update of the game is noticed.</param>
public sealed record UATrackerSettings(string GameBundleVersion)
{
    /// <summary>Before it is asked again who may measure; then longer each time.</summary>
    public TimeSpan MMPToggleConfigRetryInitialDelay { get; init; } = TimeSpan.FromSeconds(1);

    public double MMPToggleConfigRetryIntervalMultiplier { get; init; } = 2;

    public int MMPToggleConfigMaxRetries { get; init; } = 3;

    public TimeSpan MMPToggleConfigMaxRetryDelay { get; init; } = TimeSpan.FromMinutes(1);
}

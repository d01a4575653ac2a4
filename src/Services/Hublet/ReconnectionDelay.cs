namespace Brisko.Plenk.Services.Hublet;

/// <summary>How long a client waits before it connects again, so that a server in trouble isn't overrun.</summary>
internal static class ReconnectionDelay
{
    // Keeps the growing delays of settings without a limit within what can be reckoned.
    private static readonly TimeSpan Unlimited = TimeSpan.FromDays(1);

    /// <param name="failedAttempts">Reconnections in a row that brought nothing. The first one waits for nothing.</param>
    public static TimeSpan Next(HubletSettings settings, int failedAttempts, TimeSpan previousDelay)
    {
        if (failedAttempts < 1)
            return TimeSpan.Zero;

        var random = settings.JitterRandom;
        var delay = Limited(settings, BaseDelay(settings, failedAttempts)).Ticks;
        return settings.JitterStrategy switch
        {
            null => new TimeSpan(delay),
            JitterStrategy.Equal => new TimeSpan(delay / 2 + random.NextInt64(delay / 2)),
            JitterStrategy.Decorrelated => Limited(
                settings,
                random.NextInt64(
                    settings.ReconnectionInterval.Ticks,
                    Math.Max(settings.ReconnectionInterval.Ticks, 3 * previousDelay.Ticks)
                )
            ),
            _ => new TimeSpan(random.NextInt64(delay)),
        };
    }

    private static double BaseDelay(HubletSettings settings, int failedAttempts) =>
        settings.ReconnectionStrategy switch
        {
            ReconnectionStrategy.Arithmetic => (double)settings.ReconnectionInterval.Ticks * failedAttempts,
            ReconnectionStrategy.Exponential => settings.ReconnectionInterval.Ticks * Math.Pow(2, failedAttempts - 1),
            ReconnectionStrategy.CustomFunction => settings.ReconnectionDelayFunction!(settings, failedAttempts).Ticks,
            _ => settings.ReconnectionInterval.Ticks,
        };

    private static TimeSpan Limited(HubletSettings settings, double ticks) =>
        new((long)Math.Clamp(ticks, 0, (settings.ReconnectionIntervalMax ?? Unlimited).Ticks));
}

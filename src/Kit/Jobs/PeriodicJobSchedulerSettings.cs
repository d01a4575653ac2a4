using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

public sealed class PeriodicJobSchedulerSettings
{
    /// <summary>A change counts from the next heartbeat on.</summary>
    public TimeSpan Interval { get; set; }

    public sealed class Builder
    {
        public TimeSpan Interval { get; set; } = TimeSpan.FromSeconds(60);

        /// <returns>Null when the interval is none.</returns>
        public PeriodicJobSchedulerSettings? Build() =>
            Preconditions.True(Interval > TimeSpan.Zero, "Interval > TimeSpan.Zero")
                ? new PeriodicJobSchedulerSettings { Interval = Interval }
                : null;
    }
}

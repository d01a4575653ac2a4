namespace Brisko.Schedulers;

/// <summary>An action and when it is due, on its scheduler's clock. Two with the same content are equal.</summary>
public readonly record struct ScheduledAction : IComparable<ScheduledAction>
{
    public ScheduledAction(TimeSpan time, Action action)
        : this(time, null, action) { }

    public ScheduledAction(TimeSpan time, TimeSpan? autoRepeatPeriod, Action action)
    {
        if (autoRepeatPeriod <= TimeSpan.Zero)
            throw new ArgumentException(
                "autoRepeatPeriod must be either null or greater than zero.",
                nameof(autoRepeatPeriod)
            );
        ArgumentNullException.ThrowIfNull(action);
        Time = time;
        AutoRepeatPeriod = autoRepeatPeriod;
        Action = action;
    }

    public TimeSpan Time { get; }

    public TimeSpan? AutoRepeatPeriod { get; }

    public Action Action { get; }

    /// <returns>The first repetition after that time, leaving out those that were missed; null for an action that runs once.</returns>
    public TimeSpan? GetNextRepeatTime(TimeSpan after) =>
        AutoRepeatPeriod is { } period ? Time + ((after - Time).Ticks / period.Ticks + 1) * period : null;

    public int CompareTo(ScheduledAction other) => Time.CompareTo(other.Time);
}

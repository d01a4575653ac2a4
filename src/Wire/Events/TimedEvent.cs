namespace Lexaloo.Wire;

/// <summary>An event that comes every second week.</summary>
public sealed class TimedEvent : IBackendRow
{
    public string Id { get; set; } = "";

    public ChallengeType Kind { get; set; }

    /// <summary>In weeks with an odd number, and not in those with an even one. See <c>EventCalendar</c>.</summary>
    public bool InOddWeeks { get; set; }

    /// <summary>The day of the week on which it begins; 0 is Monday.</summary>
    public int Day { get; set; }

    public int Days { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Kind == ChallengeType.Invalid ? $"the event {Id} has no kind"
        : Day < 0 || Days < 1 || Day + Days > 7 ? $"the event {Id} doesn't fit into its week"
        : null;
}

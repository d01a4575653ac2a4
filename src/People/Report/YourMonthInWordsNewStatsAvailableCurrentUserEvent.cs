namespace Lexaloo.People;

/// <summary>There is another report, or none any more.</summary>
public sealed record YourMonthInWordsNewStatsAvailableCurrentUserEvent(StatsGranularity Granularity) : IEvent;

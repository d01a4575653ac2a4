namespace Lexaloo.People;

/// <summary>There is news of a leaderboard, or of whether the player takes part.</summary>
public sealed record LeaderboardDataUpdatedEvent(LeaderboardMetric Metric) : IEvent;

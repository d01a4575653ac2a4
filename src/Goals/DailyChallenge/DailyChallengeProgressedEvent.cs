namespace Lexaloo.Goals;

/// <summary>Points, boards or the day of the daily challenge are others now.</summary>
public sealed class DailyChallengeProgressedEvent : SingletonEvent<DailyChallengeProgressedEvent>;

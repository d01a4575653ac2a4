namespace Lexaloo.Clubs;

/// <summary>Leagues or prizes are others now.</summary>
public sealed class GuildsLeaderboardConfigUpdatedEvent : SingletonEvent<GuildsLeaderboardConfigUpdatedEvent>;

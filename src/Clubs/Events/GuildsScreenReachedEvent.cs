namespace Lexaloo.Clubs;

/// <summary>The player has come to the clubs' tab, or went on within it.</summary>
public sealed class GuildsScreenReachedEvent : SingletonEvent<GuildsScreenReachedEvent>;

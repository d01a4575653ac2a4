namespace Lexaloo.Clubs;

/// <summary>Nobody else can join the player's club.</summary>
public sealed class GuildBecameFullEvent : SingletonEvent<GuildBecameFullEvent>;

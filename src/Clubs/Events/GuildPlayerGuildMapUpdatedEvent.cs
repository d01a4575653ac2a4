namespace Lexaloo.Clubs;

/// <summary>The clubs of other players are known now.</summary>
public sealed class GuildPlayerGuildMapUpdatedEvent : SingletonEvent<GuildPlayerGuildMapUpdatedEvent>;

namespace Lexaloo.Clubs;

/// <summary>The player waits for the answers of other clubs than before.</summary>
public sealed class GuildsUserRequestsChangedEvent : SingletonEvent<GuildsUserRequestsChangedEvent>;

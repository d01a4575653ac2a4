namespace Lexaloo.Clubs;

/// <summary>A search has found clubs, or was ended.</summary>
public sealed class GuildsSearchResultsChangedEvent : SingletonEvent<GuildsSearchResultsChangedEvent>;

namespace Lexaloo.Home;

/// <summary>Other sections are shown, or other games in them.</summary>
public sealed class GamesListSectionsUpdatedEvent : SingletonEvent<GamesListSectionsUpdatedEvent>;

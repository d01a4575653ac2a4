namespace Lexaloo.Clubs;

/// <summary>The board shows more of its rows.</summary>
public sealed class GuildsDailyPuzzleMovesUpdatedEvent : SingletonEvent<GuildsDailyPuzzleMovesUpdatedEvent>;

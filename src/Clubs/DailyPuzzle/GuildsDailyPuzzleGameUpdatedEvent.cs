namespace Lexaloo.Clubs;

/// <summary>The puzzle of the day is another one, or has gone on.</summary>
public sealed class GuildsDailyPuzzleGameUpdatedEvent : SingletonEvent<GuildsDailyPuzzleGameUpdatedEvent>;

namespace Lexaloo.Clubs;

/// <summary>The puzzle of the day is in sight among the games, and can be pointed out.</summary>
public sealed class GuildsDailyPuzzleShowGameListCellFtue : SingletonEvent<GuildsDailyPuzzleShowGameListCellFtue>;

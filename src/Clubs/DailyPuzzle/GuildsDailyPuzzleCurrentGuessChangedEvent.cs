namespace Lexaloo.Clubs;

/// <summary>The player is writing.</summary>
public sealed class GuildsDailyPuzzleCurrentGuessChangedEvent
    : SingletonEvent<GuildsDailyPuzzleCurrentGuessChangedEvent>;

namespace Lexaloo.Wire;

/// <summary>What achievements count.</summary>
public enum AchievementFact
{
    None,

    /// <summary>Words that the player hasn't played before.</summary>
    DifferentWords,

    /// <summary>Words of seven letters or more.</summary>
    LongWords,

    /// <summary>Moves that make two words or more.</summary>
    WordPairs,

    /// <summary>Squares that count a word three times.</summary>
    OrangeSquares,

    /// <summary>Moves that bring twenty points with two tiles at most.</summary>
    SmallMoves,

    /// <summary>Moves with six tiles or all seven.</summary>
    LargeMoves,
    Points,

    /// <summary>Moves that bring forty points or more.</summary>
    GoodMoves,
    Wins,
    Crosswords,

    /// <summary>By twenty points at most.</summary>
    NarrowWins,

    /// <summary>The most of them ever, so a missed day takes nothing away.</summary>
    DaysInRow,
    DailyGoals,

    /// <summary>People with whom the player has finished a game.</summary>
    Friends,
    GamesWithFriends,
}

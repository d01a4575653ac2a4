namespace Lexaloo.Simulation.WordWheel;

/// <summary>What a word from the wheel is worth.</summary>
public enum WheelMoveStatus
{
    /// <summary>It has fewer letters than any word of the grid.</summary>
    Short = 0,
    Invalid = 1,

    /// <summary>A word, but not one of the grid.</summary>
    Bonus = 2,
    OnBoard = 3,

    /// <summary>It was found before.</summary>
    Repeat = 4,
}

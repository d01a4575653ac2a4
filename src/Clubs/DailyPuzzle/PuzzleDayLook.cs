namespace Lexaloo.Clubs;

/// <summary>A day on the way through the week.</summary>
public enum PuzzleDayLook
{
    Open = 0,

    /// <summary>It brings something.</summary>
    Gift = 1,

    Done = 2,
}

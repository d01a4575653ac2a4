namespace Lexaloo.Clubs;

/// <summary>Whether the helper can rule out letters, or why not.</summary>
public enum ForesightButtonState
{
    Enabled = 0,
    OutOfUses = 1,

    /// <summary>Of each letter the player knows whether it is in the word.</summary>
    OutOfLetters = 2,

    PuzzleEnded = 3,
}

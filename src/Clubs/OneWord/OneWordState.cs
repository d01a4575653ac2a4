namespace Lexaloo.Clubs;

/// <summary>How far the player is with the word of this hour.</summary>
public enum OneWordState
{
    NotPlayed,
    Playing,

    /// <summary>Also when his time was up before he found one.</summary>
    Played,
}

namespace Lexaloo.Clubs;

/// <summary>Whether the player can ask his club for a game.</summary>
public enum GameRequestState
{
    /// <summary>He is the only member.</summary>
    NobodyToAsk,
    Possible,
    Later,
}

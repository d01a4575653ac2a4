namespace Lexaloo.Home;

/// <summary>Cards that share a number of places.</summary>
public enum AfterTurnSection
{
    /// <summary>Games that are running.</summary>
    Pvp,
    CreateGame,
}

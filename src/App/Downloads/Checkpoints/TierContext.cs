namespace Lexaloo.App;

public enum TierContext
{
    /// <summary>Before anybody is logged in.</summary>
    Tier0 = 0,

    /// <summary>Before the home screen.</summary>
    Tier1 = 1,

    GameState = 2,
}

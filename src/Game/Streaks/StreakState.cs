namespace Lexaloo.Game;

public enum StreakState
{
    Active,

    /// <summary>It ends soon unless both play.</summary>
    Expiring,

    Hidden,
}

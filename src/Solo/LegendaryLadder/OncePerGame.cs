namespace Lexaloo.Solo;

/// <summary>What the board shows the first time only.</summary>
public enum OncePerGame
{
    /// <summary>The target is reached.</summary>
    TargetReached,

    /// <summary>The picked ability goes into the wallet.</summary>
    NewAbility,

    /// <summary>The target is reached, and there are moves left to beat the opponent with.</summary>
    MovesLeft,
}

namespace Lexaloo.Game;

/// <summary>What became of the wish to use a helper.</summary>
public enum PowerupUse
{
    Used,

    /// <summary>It is being used already, or another one is being paid.</summary>
    NotNow,

    /// <summary>The player was shown where coins come from.</summary>
    NotEnoughCoins,

    /// <summary>Something was played while the player bought it, so he has it for another time.</summary>
    Kept,

    /// <summary>Nobody knows yet whether it was bought. It comes by itself.</summary>
    OnItsWay,
    Failed,
}

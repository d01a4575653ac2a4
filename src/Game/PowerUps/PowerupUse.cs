namespace Lexaloo.Game;

/// <summary>What became of the wish to use a helper.</summary>
public enum PowerupUse
{
    Used,

    /// <summary>It is being used already, or the player has to get coins first, or the turn went by while he bought it.</summary>
    NotNow,
    Failed,
}

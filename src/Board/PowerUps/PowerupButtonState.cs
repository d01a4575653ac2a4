namespace Lexaloo.Board;

/// <summary>What a helper's button shows.</summary>
public enum PowerupButtonState
{
    /// <summary>The player has none, and its price isn't known.</summary>
    None = 0,

    /// <summary>The player has none, but can buy one on the spot.</summary>
    OutOfPowerup = 1,
    PowerupAvailable = 2,

    /// <summary>It was used in this turn, and there is nothing to add.</summary>
    SuperChargeActivated = 4,

    /// <summary>It was used in this turn, and more of it can be bought.</summary>
    SuperChargeAvailable = 5,

    /// <summary>It costs nothing for a while.</summary>
    TimedPowerup = 6,

    /// <summary>It is given for a scene.</summary>
    OfferWatchToEarn = 8,
}

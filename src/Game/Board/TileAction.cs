namespace Lexaloo.Game;

/// <summary>Why one of the player's tiles changed.</summary>
public enum TileAction
{
    None = 0,
    Loaded = 1,
    Shuffled = 2,
    Shifted = 3,
    Recalled = 4,
    Resigned = 5,

    // From here on it has got better.
    TileBoostPowerup = 6,
    TileBoostStreaks = 7,
    SuperAbilityBoost = 8,
    PowerfulTileBoost = 9,
    FireTileBoost = 10,
}

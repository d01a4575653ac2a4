namespace Lexaloo.Simulation;

/// <summary>What gave a tile its extra points.</summary>
public enum BoostType
{
    Streaks = 0,
    Powerup = 1,
    SuperAbility = 2,
    PostMoveSuperAbility = 3,
    PostMovePowerfulTile = 4,
    PostMoveFireTile = 5,
}

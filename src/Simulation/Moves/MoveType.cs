/*
 * Sorts entries of the move history; MoveUtils.IsPartialMove splits these values into power-up
 * steps and all other kinds.
 */
namespace Lexaloo.Simulation.Moves;

public enum MoveType
{
    Unknown = 0,
    Play = 1,
    Pass = 2,
    AutoPass = 3,
    Swap = 4,
    SwapPlus = 5,
    Resign = 6,
    AutoResign = 7,
    GameOver = 8,
    Draw = 9,
    Decline = 10,
    Normal = 11,
    TileBoostStreaks = 12,
    TileBoostPowerup = 13,
    SuperAbility = 14,
    PowerfulTile = 15,
    FireTile = 16,
    None = 17,
}

/*
 * Tells the phases of a game apart by fixed numbers, which reordering leaves unchanged.
 */
namespace Lexaloo.Simulation;

public enum SimulationState
{
    Unknown = 0,
    Inactive = 1,
    PlayersTurn = 2,
    OpponentsTurn = 3,
    GameOver = 4,
    OutOfSync = 5,
}

/*
 * Names what caused a game's update; an unset value reads as Unknown.
 */
namespace Lexaloo.Simulation;

public enum SimulationUpdateReason
{
    Unknown = 0,
    PlayerMadeMove = 1,
    OpponentMadeMove = 2,
    GameOver = 3,
}

using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>Takes to the back end what was played in a simulation.</summary>
public interface IMovesManager
{
    void Commit(GameSimulation.NormalMove move, GameSimulation simulation);

    void Commit(GameSimulation.PassMove move, GameSimulation simulation);

    void Commit(GameSimulation.ResignMove move, GameSimulation simulation);

    void Commit(GameSimulation.SwapMove move, GameSimulation simulation);

    void Commit(GameSimulation.SwapPlusMove move, GameSimulation simulation);

    void Commit(GameSimulation.TileBoostMove move, GameSimulation simulation);

    /// <returns>Whether the back end accepted it.</returns>
    Task<bool> SendMove(GameModel game, MoveData move, bool sendGameOverMove);
}

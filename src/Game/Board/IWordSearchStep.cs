using Lexaloo.Simulation;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Game;

/// <summary>A manager that makes more of each board's moves before they are announced.</summary>
public interface IWordSearchStep
{
    /// <summary>Runs on the search's thread.</summary>
    /// <param name="simulation">Nobody else changes it.</param>
    void WorkOut(GameSimulation simulation, AllMovesCollector moves);
}

using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>A small strategy: weighs the moves of a computer opponent, or takes some away.</summary>
public interface IBotRule
{
    /// <param name="moveSelector">The moves, the best first.</param>
    void Apply(GBBotMoveSelector moveSelector, GameSimulation simulation);
}

namespace Lexaloo.Simulation;

/// <summary>A move or power-up step that changes a simulation, whether it is played now or read from a record.</summary>
public interface ISimulationMove
{
    /// <returns>False when the move does not fit; the simulation then knows why.</returns>
    bool Apply(GameSimulation simulation);

    /// <summary>A short word for reports of games out of sync; only moves that place tiles are reported so.</summary>
    string GetOOSContext() => throw new NotImplementedException();
}

namespace Lexaloo.Simulation.Record;

public interface ITileFreezePowerupData
{
    /// <summary>The turns of each player that a freeze lasts.</summary>
    int NumTurns { get; }
}

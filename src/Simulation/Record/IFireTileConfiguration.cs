namespace Lexaloo.Simulation.Record;

public interface IFireTileConfiguration : IBonusTileConfiguration
{
    /// <summary>The turns of each player that a boost lasts.</summary>
    int MaxTurnsBoosted { get; }
}

namespace Lexaloo.Simulation.Record;

public interface IBonusTileConfiguration
{
    int BoostedPoints { get; }
}

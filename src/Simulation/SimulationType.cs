namespace Lexaloo.Simulation;

/// <summary>Selects how many tiles of each letter a full bag holds.</summary>
public enum SimulationType
{
    Classic = 0,
    FastPlay = 1,
    MockWordWheel = 2,
    VadevIdeve = 3,
    LegendaryLadder = 4,
}

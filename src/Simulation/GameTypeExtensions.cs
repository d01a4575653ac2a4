namespace Lexaloo.Simulation;

public static class GameTypeExtensions
{
    /// <summary>The bag that a game of the type is played with.</summary>
    public static SimulationType GetSimulationType(this GameType gameType) =>
        gameType switch
        {
            GameType.FastPlay or GameType.SoloSeries => SimulationType.FastPlay,
            GameType.WordWheel => SimulationType.MockWordWheel,
            GameType.VadevIdeve => SimulationType.VadevIdeve,
            GameType.LegendaryLadder => SimulationType.LegendaryLadder,
            _ => SimulationType.Classic,
        };
}

using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Games in which helpers are set up and counted alike.</summary>
internal static class GameGroups
{
    /// <returns>The first type of its group.</returns>
    public static GameType GetGroup(this GameType type) =>
        type switch
        {
            GameType.VadevIdeve => GameType.Classic,
            GameType.LegendaryLadder => GameType.SoloSeries,
            _ => type,
        };
}

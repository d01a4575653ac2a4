using Lexaloo.Simulation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Board;

/// <summary>A setting of a helper that differs from one group of games to another.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record ValuesByMode<T>(T? Classic, T? SoloChallenge, T? DailyWordPlay)
{
    /// <returns>None for games that have none.</returns>
    public T? Of(GameType type) =>
        type switch
        {
            GameType.Classic or GameType.VadevIdeve => Classic,
            GameType.SoloSeries or GameType.LegendaryLadder => SoloChallenge,
            GameType.DailyChallenge => DailyWordPlay,
            _ => default,
        };
}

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
        GameMode.Of(type).Settings switch
        {
            GameType.Classic => Classic,
            GameType.SoloSeries => SoloChallenge,
            GameType.DailyChallenge => DailyWordPlay,
            _ => default,
        };
}

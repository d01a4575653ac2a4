using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>What a player has achieved.</summary>
public sealed class StatsModel : IIdentifiable<HqxId>
{
    public HqxId UserId { get; set; }

    /// <summary>As the back end counted it, with the moves since.</summary>
    public UserStatsDataResponse Stats { get; set; } = new();

    /// <summary>Against each opponent; only of the player who is logged in.</summary>
    public Dictionary<HqxId, RivalryStatsModel> RivalryStats { get; set; } = [];

    /// <summary>Without an answer nobody has won nothing.</summary>
    [JsonIgnore]
    public bool IsKnown => Stats.UserId != default(HqxId);

    [JsonIgnore]
    public int AllTotalMoves => Stats.TotalMoves + Stats.TotalSoloSeriesMoves;

    [JsonIgnore]
    public int TotalGamesPlayed =>
        Stats.WinLossCount is { } games ? games.WinCount + games.LossCount + games.TieCount : 0;

    /// <summary>From 0 to 1. Ties don't count.</summary>
    [JsonIgnore]
    public float PercentageGamesWon01 =>
        Stats.WinLossCount is { } games && games.WinCount + games.LossCount > 0
            ? Math.Clamp((float)games.WinCount / (games.WinCount + games.LossCount), 0, 1)
            : 0;

    [JsonIgnore]
    public int PercentageGamesWon => (int)MathF.Ceiling(PercentageGamesWon01 * 100);

    /// <summary>The latest of the graph.</summary>
    [JsonIgnore]
    public double MoveScoreGraphLastMonthValue =>
        Stats.MoveScoreGraph is { Count: > 0 } graph
            ? graph.MaxBy(point => point.Key, StringComparer.Ordinal).Value
            : 0;

    HqxId IIdentifiable<HqxId>.Identifier => UserId;
}

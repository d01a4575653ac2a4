using Lexaloo.Services;

namespace Lexaloo.People;

public sealed class YourMonthInWordsManagerModel
{
    public Dictionary<StatsGranularity, Period> Periods { get; set; } = [];

    /// <summary>The points of each month, by its first day, for the best one.</summary>
    public Dictionary<string, long> PointsOfMonths { get; set; } = [];

    /// <param name="Stats">None when the player has played too little.</param>
    /// <param name="Expiry">When it is time to ask again, in seconds of Unix time.</param>
    public sealed record Period(ProtoAggregatedStats? Stats, long Expiry);
}

using Brisko.Plenk.Services.Common;
using Lexaloo.Services;

namespace Lexaloo.People;

/// <summary>Asks what the player has played in a month or a year.</summary>
public sealed class YourMonthInWordsService(IQSRService service) : HqxClient(service)
{
    public Task<ServiceClientResult<ProtoWordAggregatedStatsResponse>> FetchStats(StatsGranularity granularity) =>
        Get<ProtoWordAggregatedStatsResponse>(
            "stats/aggregated_stats",
            [("granularity", $"{granularity}")],
            id: "get_your_month_in_words_stats",
            hash: $"{granularity}",
            // Whoever has played too little hears when to ask again.
            with: static request => request.MayFindNothing = true
        );
}

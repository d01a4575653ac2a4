/*
 * Maps HqxIds to statistics and, when pruned, keeps removed players out of the rivalries too.
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;

namespace Lexaloo.Game;

[JsonConverter(typeof(FilteredPersistenceDictionaryConverter<PlayerStatsMap, HqxId, StatsModel>))]
public sealed class PlayerStatsMap : FilteredPersistenceDictionary<HqxId, StatsModel>
{
    public override List<HqxId> Prune(IReadOnlySet<HqxId> idsToKeep)
    {
        var gone = base.Prune(idsToKeep);
        // Runs after the base has pruned, so only those who stay are visited.
        foreach (var stats in Values)
            gone.ForEach(id => stats.RivalryStats.Remove(id));
        return gone;
    }

    protected override StatsModel CreateEntry(HqxId id) => new() { UserId = id };
}

/*
 * Maps badge ids to their models, and gives each entry it creates its id from the key.
 */
using Lexaloo.App;
using Newtonsoft.Json;

namespace Lexaloo.Game;

[JsonConverter(typeof(FilteredPersistenceDictionaryConverter<BadgeMap, int, BadgeModel>))]
public sealed class BadgeMap : FilteredPersistenceDictionary<int, BadgeModel>
{
    protected override BadgeModel CreateEntry(int id) => new() { BadgeID = id };
}

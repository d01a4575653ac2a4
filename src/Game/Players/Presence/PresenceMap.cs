/*
 * Maps HqxIds to presences; a new entry gets its key as UserId, which its Identifier returns.
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;

namespace Lexaloo.Game;

[JsonConverter(typeof(FilteredPersistenceDictionaryConverter<PresenceMap, HqxId, PresenceModel>))]
public sealed class PresenceMap : FilteredPersistenceDictionary<HqxId, PresenceModel>
{
    protected override PresenceModel CreateEntry(HqxId id) => new() { UserId = id };
}

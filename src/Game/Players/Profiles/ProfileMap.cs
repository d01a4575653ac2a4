/*
 * Maps account Pids to profiles; a new entry gets its key as BriskoAccountId, its Identifier.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Newtonsoft.Json;

namespace Lexaloo.Game;

[JsonConverter(typeof(FilteredPersistenceDictionaryConverter<ProfileMap, Pid, ProfileModel>))]
public sealed class ProfileMap : FilteredPersistenceDictionary<Pid, ProfileModel>
{
    protected override ProfileModel CreateEntry(Pid id) => new() { BriskoAccountId = id };
}

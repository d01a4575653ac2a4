/*
 * Keeps one UserModel per id and gives each entry it creates the current flavor; SetFlavor also
 * hands a new one to entries already present, since UserModel leaves its flavor out of the JSON.
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;

namespace Lexaloo.Game;

[JsonConverter(typeof(FilteredPersistenceDictionaryConverter<UserMap, HqxId, UserModel>))]
public sealed class UserMap : FilteredPersistenceDictionary<HqxId, UserModel>
{
    private UserFlavor _flavor = new();

    public void SetFlavor(UserFlavor flavor)
    {
        _flavor = flavor;
        foreach (var user in Values)
            user.Flavor = flavor;
    }

    /// <summary>Takes the group from all others.</summary>
    /// <returns>Those who were left without any group, and are gone.</returns>
    public List<UserModel> PruneGroup(UserGroup userGroup, IReadOnlySet<HqxId> expectedIds)
    {
        foreach (var user in Values.Where(user => !expectedIds.Contains(user.HqxId)))
            user.RemoveFromGroup(userGroup);
        // An expected player goes too if he has no group at all, as after GetOrAddUser with its
        // default of 0. ToList ends the scan before Remove changes the map.
        var gone = Values.Where(user => user.UserGroups == 0).ToList();
        gone.ForEach(user => Remove(user.HqxId));
        return gone;
    }

    protected override UserModel CreateEntry(HqxId id) => new(id, _flavor);
}

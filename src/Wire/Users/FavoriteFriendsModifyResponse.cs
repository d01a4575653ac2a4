using Brisko.Core.Util;
using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>All favourites of a player, as he sends them and as they hold then.</summary>
public sealed class FavoriteFriendsModifyResponse
{
    [JsonProperty("favorite_friends_vrids")]
    public List<Pid> FavoriteFriendsIds { get; set; } = [];
}

using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed class UserManagerModel
{
    public CurrentUserModel? CurrentUser { get; set; }
    public UserMap UsersByHqxId { get; } = [];

    /// <summary>They count for minutes, and would be written with each change.</summary>
    [JsonIgnore]
    public List<CachedUserResponse> CachedUserResponses { get; } = [];

    /// <summary>When the player last looked at friends who have come back, and at whom.</summary>
    public DateTime FriendBadgesSeenDate { get; set; }

    public HashSet<HqxId> FriendsPreviouslyBadged { get; } = [];
    public DateTime LastAsnTrackedDate { get; set; }
    public DateTime LastLaunchDate { get; set; }
}

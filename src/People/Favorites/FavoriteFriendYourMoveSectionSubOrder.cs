using System.Runtime.Serialization;

namespace Lexaloo.People;

/// <summary>What counts first among the games of such a group.</summary>
public enum FavoriteFriendYourMoveSectionSubOrder
{
    Unsupported = 0,

    [EnumMember(Value = "online_status")]
    OnlineStatus = 1,

    [EnumMember(Value = "expiration_timer")]
    ExpirationTimer = 2,
}

/*
 * Lists what can set off a poll for games, with the wire texts given by EnumMember.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum GamePollSubType
{
    /// <summary>
    /// Has no wire text, and is what a field of this type holds until it is set.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "block_user_dialog")]
    BlockUserDialog = 1,

    [EnumMember(Value = "cold_launch")]
    ColdLaunch = 2,

    [EnumMember(Value = "debug")]
    Debug = 3,

    [EnumMember(Value = "game_list_nav")]
    GameListNav = 4,

    [EnumMember(Value = "notif")]
    Notif = 5,

    [EnumMember(Value = "online_status_change")]
    OnlineStatusChange = 6,

    [EnumMember(Value = "pull_to_refresh")]
    PullToRefresh = 7,

    [EnumMember(Value = "timer")]
    Timer = 8,

    [EnumMember(Value = "warm_launch")]
    WarmLaunch = 9,
}

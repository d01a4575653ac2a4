/*
 * Gives each leaderboard with prizes its text for the wire; Guilds is 0, and so also the default
 * value.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>The leaderboards that have prizes.</summary>
public enum LeaderboardType
{
    [EnumMember(Value = "guilds")]
    Guilds = 0,

    [EnumMember(Value = "quick_play_event")]
    QuickPlayEvent = 1,

    [EnumMember(Value = "rewarded_leaderboard")]
    RewardedLeaderboard = 2,
}

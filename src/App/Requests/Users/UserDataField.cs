using System.Runtime.Serialization;

namespace Lexaloo.App;

/// <summary>What is written to a player's data by itself.</summary>
public enum UserDataField
{
    [EnumMember(Value = "custom_tiles_inventory_ftue_completed")]
    CustomTilesInventoryFtueCompleted = 1,

    [EnumMember(Value = "daily_goals_milestone1_seen")]
    DailyGoalsMilestone1Seen = 2,

    [EnumMember(Value = "playing_now_opt_out")]
    PlayingNowOptOut = 3,

    [EnumMember(Value = "referral_tier")]
    ReferralTier = 4,

    [EnumMember(Value = "seen_guild_leaderboards")]
    SeenGuildLeaderboards = 5,

    [EnumMember(Value = "suspicious")]
    Suspicious = 6,

    [EnumMember(Value = "user_should_be_facebook_authenticated")]
    UserShouldBeFacebookAuthenticated = 7,

    [EnumMember(Value = "autostart_friend_opt_out")]
    AutoStartFriendOptOut = 8,

    [EnumMember(Value = "dedid_adozav_lifetime_desperate_buy_used")]
    DedidAdozavLifetimeDesperateBuyUsed = 9,

    [EnumMember(Value = "dedid_adozav_seen_ftue")]
    DedidAdozavSeenFtue = 10,
}

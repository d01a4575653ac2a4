/*
 * Gathers what an answer about the user's own data may hold, on top of what
 * EnergyFetchEnergyResponse brings. Each member declared here is nullable, so an absent key can be
 * told from zero, false or an empty list. Keys follow the snake case strategy, save where
 * JsonProperty gives one that the strategy would not produce. Some flags pass through
 * StringBooleanJsonConverter and others are read as plain booleans, so the attribute has to move
 * with its member.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json.Converters;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UserDataResponse : EnergyFetchEnergyResponse
{
    public AppsflyerDataResponse? AppsflyerData { get; set; }
    public List<BadgeUserDataResponse>? Badges { get; set; }
    public long? CurrentTime { get; set; }
    public DailyLoginBonusV1UserDataResponse? DailyCalendar { get; set; }
    public List<StringEnum<LocaleCode>>? EnabledLocales { get; set; }

    /// <summary>
    /// The strategy would split W2E and look for granted_drav_w2_e_impressions.
    /// </summary>
    [JsonProperty("granted_drav_w2e_impressions")]
    public List<DRAVWatch2EarnResponse>? GrantedDravW2EImpressions { get; set; }
    public Dictionary<string, InventoryItemResponse>? InventoryItems { get; set; }
    public Dictionary<string, string>? LevelUpDates { get; set; }
    public bool? LeaderboardShowUser { get; set; }
    /// <summary>
    /// JSON keys are texts, so this can be read only as long as HqxId converts from one.
    /// </summary>
    public Dictionary<HqxId, long>? RecentOpponents { get; set; }
    public SubscriptionResponse? Subscription { get; set; }
    public bool? ChatPushNotificationsEnabled { get; set; }

    /// <summary>
    /// The member's name would give word_of_the_day_push_notifications_enabled; this key has no
    /// push in it.
    /// </summary>
    [JsonProperty("word_of_the_day_notifications_enabled")]
    public bool? WordOfTheDayPushNotificationsEnabled { get; set; }
    public bool? SoloChallengePushNotificationsEnabled { get; set; }
    public bool? YourTurnOnlyPushNotificationsEnabled { get; set; }
    public bool? ShouldShowCoinCap { get; set; }
    /// <summary>
    /// With AcceptedEula the same pair as in TosResponse, except that the id is null when absent
    /// instead of 0.
    /// </summary>
    public int? CurrentEulaId { get; set; }
    public Dictionary<string, int>? AcceptedEula { get; set; }
    public bool? RedeemedReferrals { get; set; }
    public long? Suspicious { get; set; }
    public bool? WordRivalsFtue { get; set; }
    public List<HqxId>? BlockedByUsers { get; set; }

    /// <summary>
    /// The same key as in FavoriteFriendsModifyResponse, where the list is empty instead of null by
    /// default.
    /// </summary>
    [JsonProperty("favorite_friends_vrids")]
    public List<Pid>? FavoriteFriendsIds { get; set; }
    public long? LastTapjoyGrantTime { get; set; }
    public int? LastTapjoyCoinGrant { get; set; }
    public int? Level { get; set; }
    public int? Xp { get; set; }
    public int? XpForCurrentLevel { get; set; }
    public int? XpToNextLevel { get; set; }

    /// <summary>
    /// The strategy would make Q a word of its own, as last_q_store_grant_time.
    /// </summary>
    [JsonProperty("last_qstore_grant_time")]
    public long? LastQStoreGrantTime { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? CustomTilesInventoryFtueCompleted { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? DailyGoalsMilestone1Seen { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? PlayingNowOptOut { get; set; }
    public int? ReferralTier { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? SeenGuildLeaderboards { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? UserShouldBeFacebookAuthenticated { get; set; }

    /// <summary>
    /// The key has autostart where the member has only Auto, so it cannot be derived.
    /// </summary>
    [JsonProperty("autostart_friend_opt_out")]
    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? AutoFriendOptOut { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? DedidAdozavLifetimeDesperateBuyUsed { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? DedidAdozavSeenFtue { get; set; }
}

using System.Runtime.Serialization;

namespace Lexaloo.Store;

/// <summary>The sections of the store, by the names that experiments and statistics know.</summary>
public enum StoreSectionType
{
    [EnumMember(Value = "best_offers")]
    BestOffers = 0,

    [EnumMember(Value = "premium_offers")]
    PremiumOffers = 1,

    [EnumMember(Value = "coin_packs")]
    CoinPacks = 2,

    [EnumMember(Value = "powerups")]
    PowerupsInGame = 4,

    [EnumMember(Value = "daily_login_bonus_v1")]
    DailyLoginBonusV1 = 5,

    [EnumMember(Value = "daily_login_bonus_v2")]
    DailyLoginBonusV2 = 6,

    [EnumMember(Value = "daily_login_bonus_collapsed_v2")]
    DailyLoginBonusCollapsedV2 = 7,

    [EnumMember(Value = "daily_login_bonus_W2E")]
    DailyLoginBonusW2EV2 = 8,

    [EnumMember(Value = "incentivized_fb_login")]
    IncentivizedFBLogin = 9,

    [EnumMember(Value = "enable_banner_ads_for_coins")]
    EnableBannerAdsForCoins = 10,

    [EnumMember(Value = "season_pass")]
    SeasonPass = 11,
}

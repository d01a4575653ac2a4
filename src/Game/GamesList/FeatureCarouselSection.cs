using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>The kinds of cards in the carousel above the games.</summary>
public enum FeatureCarouselSection
{
    None = 0,

    [EnumMember(Value = "tvt")]
    LightningRound = 1,

    [EnumMember(Value = "solo_series")]
    SoloChallenge = 2,

    [EnumMember(Value = "wotd")]
    WOTD = 3,

    [EnumMember(Value = "incentivizedFbConnect")]
    IncentivizedFbConnect = 4,

    [EnumMember(Value = "w2e")]
    WatchToEarn = 5,

    [EnumMember(Value = "casual_game")]
    CasualGameEvents = 6,

    [EnumMember(Value = "quick_play_events")]
    QuickPlayEvents = 7,

    [EnumMember(Value = "offers")]
    Offers = 8,

    [EnumMember(Value = "club_quick_join")]
    ClubsQuickJoin = 9,

    [EnumMember(Value = "flash_solo_series")]
    FlashSoloChallenge = 10,

    [EnumMember(Value = "clubs_daily_puzzle")]
    ClubsDailyPuzzle = 11,
    CommsChannel = 12,

    [EnumMember(Value = "celebribot")]
    Celebribot = 13,

    [EnumMember(Value = "invite_code")]
    InviteFriend = 14,

    [EnumMember(Value = "vadev_ideve")]
    VadevIdeveChallenge = 15,

    [EnumMember(Value = "dedid_adozav")]
    DedidAdozav = 16,

    [EnumMember(Value = "weekly_challenge")]
    WeeklyChallenge = 17,

    [EnumMember(Value = "dozi_rodo")]
    DoziRodo = 18,

    [EnumMember(Value = "legendary_ladder")]
    LegendaryLadder = 19,
}

/*
 * Names the screens that a link can ask for in lx_screen. The EnumMember text is what stands in
 * the link, and DeepLinkParameters.LxScreenEnum translates between it and the member. Several
 * members are named differently from their text, so search for the text when you start from a
 * link. Changing a text cuts off links that already carry it, whereas the order matters only for
 * Undefined, which must keep the value 0, and for code that stores the numbers.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>A screen that a link names.</summary>
public enum DeepLinkScreen
{
    /// <summary>
    /// Has no text of its own. As the first member it is 0, the default of the enum, and so the
    /// result for a text that matches no member.
    /// </summary>
    Undefined,

    [EnumMember(Value = "achievements")]
    Achievements,

    /// <summary>
    /// The link says "badges", not the member's name.
    /// </summary>
    [EnumMember(Value = "badges")]
    BadgeCase,

    [EnumMember(Value = "casual_game")]
    CasualGame,

    [EnumMember(Value = "collections")]
    Collections,

    [EnumMember(Value = "comms_channel")]
    CommsChannel,

    [EnumMember(Value = "comms_screen")]
    CommsScreen,

    [EnumMember(Value = "create_game")]
    CreateGame,

    [EnumMember(Value = "create_game_dialog")]
    CreateGameDialog,

    [EnumMember(Value = "custom_tiles")]
    CustomTiles,

    [EnumMember(Value = "dictionary")]
    Dictionary,

    /// <summary>
    /// The text is "game_event"; "events_tab" belongs to EventsTab and "flash_event" to
    /// FlashEvents.
    /// </summary>
    [EnumMember(Value = "game_event")]
    Events,

    [EnumMember(Value = "events_tab")]
    EventsTab,

    [EnumMember(Value = "flash_event")]
    FlashEvents,

    [EnumMember(Value = "games_list")]
    GameList,

    [EnumMember(Value = "gameboard_daily_challenge")]
    GameboardDailyChallenge,

    /// <summary>
    /// Distinct from YourMoveOrCreateGame, whose text is "your_move_or_create_game".
    /// </summary>
    [EnumMember(Value = "gameboard_next_game_or_create_game")]
    GameboardOrCreateGame,

    [EnumMember(Value = "guilds")]
    Guilds,

    [EnumMember(Value = "guilds_leaderboard")]
    GuildsLeaderboard,

    [EnumMember(Value = "guild_preview")]
    GuildPreview,

    [EnumMember(Value = "guilds_trophies")]
    GuildsTrophies,

    [EnumMember(Value = "guilds_daily_puzzle")]
    GuildsDailyPuzzle,

    [EnumMember(Value = "home")]
    Home,

    [EnumMember(Value = "inbox")]
    Inbox,

    [EnumMember(Value = "incentivized_deep_link")]
    IncentivizedDeepLink,

    [EnumMember(Value = "incentivized_fb_connect")]
    IncentivizedFbConnect,

    [EnumMember(Value = "invite_friend")]
    InviteFriend,

    [EnumMember(Value = "leaderboard")]
    Leaderboard,

    [EnumMember(Value = "lightning_duel")]
    LightningDuel,

    /// <summary>
    /// As a screen its text is "motd_profile_card"; the member of the same name in DeepLinkSection
    /// has "match_of_the_day".
    /// </summary>
    [EnumMember(Value = "motd_profile_card")]
    MatchOfTheDay,

    [EnumMember(Value = "personal_goals_screen")]
    PersonalGoalsScreen,

    [EnumMember(Value = "profile")]
    Profile,

    [EnumMember(Value = "profile_edit")]
    ProfileEdit,

    [EnumMember(Value = "profile_inventory")]
    ProfileInventory,

    /// <summary>
    /// DeepLinkSection has the same text too; the key decides which is meant, lx_screen or
    /// lx_section.
    /// </summary>
    [EnumMember(Value = "purchase_dialog")]
    PurchaseDialog,

    [EnumMember(Value = "quick_play_events")]
    QuickPlayEvents,

    [EnumMember(Value = "season_pass")]
    SeasonPass,

    [EnumMember(Value = "settings")]
    Settings,

    [EnumMember(Value = "sku_migration")]
    SkuMigration,

    [EnumMember(Value = "social")]
    Social,

    /// <summary>
    /// The text says "series" where the member says challenge.
    /// </summary>
    [EnumMember(Value = "solo_series_ladder")]
    SoloChallengeLadder,

    [EnumMember(Value = "stickers")]
    Stickers,

    [EnumMember(Value = "store")]
    Store,

    [EnumMember(Value = "tiered_referrals")]
    TieredReferrals,

    [EnumMember(Value = "team_vs_team")]
    TvT,

    [EnumMember(Value = "your_move_or_create_game")]
    YourMoveOrCreateGame,

    [EnumMember(Value = "app_tracking_consent_dialog")]
    AppTrackingConsentDialog,

    /// <summary>
    /// The words stand in another order than in the member: "fake" comes first in the text.
    /// </summary>
    [EnumMember(Value = "fake_app_tracking_consent_dialog")]
    AppTrackingFakeConsentDialog,

    [EnumMember(Value = "vadev_ideve")]
    VadevIdeve,

    [EnumMember(Value = "word_search")]
    WordSearch,

    [EnumMember(Value = "dedid_adozav")]
    DedidAdozav,

    [EnumMember(Value = "dozi_rodo")]
    DoziRodo,

    [EnumMember(Value = "crosswords")]
    Crosswords,

    [EnumMember(Value = "one_word")]
    OneWord,

    [EnumMember(Value = "your_month_in_words")]
    YourMonthInWords,

    [EnumMember(Value = "legendary_ladder_ladder")]
    LegendaryLadderLadder,
}

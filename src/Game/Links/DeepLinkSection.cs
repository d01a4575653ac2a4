/*
 * Names the parts of a screen for both lx_section and lx_games_list_section, by the EnumMember
 * texts that links carry.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>A part of a screen that a link leads to.</summary>
public enum DeepLinkSection
{
    /// <summary>
    /// Is 0, the default; a link without a section leaves the property null instead.
    /// </summary>
    Undefined,

    [EnumMember(Value = "announcements")]
    Announcements,

    [EnumMember(Value = "completed_games")]
    CompletedGames,

    [EnumMember(Value = "discover")]
    Discover,

    [EnumMember(Value = "feature_carousel")]
    FeatureCarousel,

    [EnumMember(Value = "match_of_the_day")]
    MatchOfTheDay,

    /// <summary>
    /// The text is "results_games", beside "completed_games" for CompletedGames.
    /// </summary>
    [EnumMember(Value = "results_games")]
    Results,

    [EnumMember(Value = "open_drawer")]
    RewardsDrawer,

    [EnumMember(Value = "their_turn_games")]
    TheirTurn,

    [EnumMember(Value = "weekly_challenge")]
    WeeklyChallenge,

    /// <summary>
    /// Ends in "_section", unlike its counterpart "their_turn_games".
    /// </summary>
    [EnumMember(Value = "your_move_section")]
    YourTurn,

    [EnumMember(Value = "direct_purchase")]
    DirectPurchase,

    [EnumMember(Value = "purchase_dialog")]
    PurchaseDialog,

    [EnumMember(Value = "rewards_pass_purchase_dialog")]
    RewardsPassPurchaseDialog,
}

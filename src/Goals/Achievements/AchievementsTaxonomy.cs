/*
 * Turns what the player does with achievements into counts. Methods whose names follow the common
 * pattern go through the private Count, which adds the root name and the player's level; the
 * others call Counters.Count themselves. TrackAchievementClaimed counts nothing here and reports
 * to the install tracker instead. No state is kept: the level is read anew from ModelRoot whenever
 * it is sent.
 */
namespace Lexaloo.Goals;

/// <summary>What is counted of achievements. The blanks belong to the names.</summary>
public static class AchievementsTaxonomy
{
    private const string Achievement = "achievement ";
    private const string Map = "map ";
    private const string List = "list ";

    /// <summary>
    /// An interpolated null gives an empty text, so without a ModelRoot a count goes out with a
    /// blank level instead of throwing.
    /// </summary>
    private static string Level => $"{ModelRoot.Instance?.AchievementsManager.PlayerLevel}";

    public static void TrackProfileListClicked() => Count("profile", List, "click");

    public static void TrackAchievementListViewedWithFilter(AchievementsTab tab) => Count(List, $"{tab}", "view");

    public static void TrackAchievementMapShown() => Count(Map, "map_view ", "view");

    /// <summary>
    /// The clicked level goes into genus, because Count already sends the player's own: a player of
    /// level 5 who clicks level 7 sends both "5" and "7".
    /// </summary>
    public static void TrackAchievementMapBookInfoClicked(int level) => Count(Map, "level ", "click", $"{level}", 0);

    public static void TrackAchievementMapFacepileProfileClicked(HqxId player) =>
        Count(Map, "friend_profile ", "click", null, player.Value);

    public static void TrackLevelUpDialogGoToRewards() => Count(Map, "level_completion ", "reward_click ");

    /// <summary>
    /// An open card sends its score as genus beside the tier's target as value, so 40 of 50 goes
    /// out as "40" and 50; a complete one sends a fixed word instead of the score.
    /// </summary>
    public static void TrackAchievementListCardClick(AchievementCardData card) =>
        Count(
            List,
            "achievement_card ",
            "view",
            card.IsComplete ? "completed " : $"{card.Achievement.Score}",
            card.Achievement.GetTarget(card.Tier),
            NameOf(card)
        );

    public static void TrackAchievementInlineNotificationView(int achievementId) =>
        Counters.Count("inline_achievements", "viewed", $"{achievementId}");

    public static void TrackAchievementCompleteDialogView(AchievementCardData card) =>
        Counters.Count(
            Achievement,
            Achievement,
            "completion ",
            "view",
            Level,
            "current_points",
            card.Achievement.GetTarget(card.Tier),
            NameOf(card)
        );

    public static void TrackHUDButtonClicked() =>
        Counters.Count("flows", "hud", "profile", "clicked", genus: "achievements_on");

    /// <summary>
    /// The ids take the places where Count has the action and the level. A missing achievementId
    /// becomes an empty text.
    /// </summary>
    public static void TrackAchievementClaimError(int? achievementId, long claimId) =>
        Counters.Count(Achievement, "debug", "achievement_claim_error ", $"{achievementId}", $"{claimId}", "completed");

    /// <summary>Some count as steps of those whom an advertisement has brought.</summary>
    public static void TrackAchievementClaimed(ClaimableInventoryItemData claimed)
    {
        // Both parts must be there, or the claim is passed over; so it is without a ModelRoot or
        // an install tracker.
        if (claimed is { AchievementId: { } achievement, AchievementTierIndex: { } tier })
            ModelRoot.Instance?.Find<InstallTrackerManager>()?.InstallTrackAchievementCompletion(achievement, tier);
    }

    /// <summary>The prizes of levels.</summary>
    public static void TrackAchievementLevelUpClaimError(IEnumerable<long> claimIds) =>
        Counters.Count(Achievement, "debug", "achievement_claim_error ", Level, string.Join(',', claimIds), "levelup ");

    /// <summary>What stands of them in the player's profile.</summary>
    public static void TrackAchievementWidgetClick() => Count("profile", "map_widget ", "click");

    public static void TrackAchievementLevelUpDialogView() => Count("level ", "completion ", "view");

    public static void TrackAchievementFTUEView(string type) => Count("ftue", type, "view");

    /// <summary>
    /// The tier comes first: tier 2 of achievement 17 gives "2,17".
    /// </summary>
    private static string NameOf(AchievementCardData card) => $"{card.Tier},{card.Achievement.Id}";

    private static void Count(
        string kingdom,
        string phylum,
        string clazz,
        string? genus = null,
        long? value = null,
        string? attribute = null
    ) => Counters.Count(Achievement, kingdom, phylum, clazz, Level, genus, value, attribute);
}

/*
 * Turns each thing done in the drawer into one Counters.Count call, which keeps the counter names
 * out of the view models.
 */
namespace Lexaloo.Goals;

/// <summary>What is counted of the drawer above the games.</summary>
public static class RewardDrawerTaxonomy
{
    public static void TrackDailyGoalsSeen() => Counters.Count("daily_goals", "viewed");

    public static void TrackDailyGoalsInfoClick() => Counters.Count("mystery_box", "tap_info_button");

    /// <summary>
    /// The genus is fixed to auto, as the drawer claims these boxes itself, without a tap on them.
    /// </summary>
    public static void TrackUnclaimedMysteryBoxClick(string? packageId) =>
        Counters.Count("mystery_box", "claim", "rewards_drawer", family: packageId, genus: "auto");

    public static void TrackRewardDrawerClick() => Counters.Count("tray", "click");

    public static void TrackRewardDrawerOpened() => Counters.Count("tray", "opened");

    public static void TrackRewardDrawerAutoOpened() => Counters.Count("tray", "opened", "auto");

    public static void TrackRewardDrawerClosed() => Counters.Count("tray", "close");
}

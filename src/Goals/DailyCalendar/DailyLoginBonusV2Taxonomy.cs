/*
 * Counts what the player sees and presses around the daily calendar. Views, claims and errors go
 * through Track, which adds the variant, the days claimed and the current day, while clicks shape
 * their own call to Counters.Count. No state is kept here: the calendar's values are read from
 * ModelRoot when a method runs, so the moment of the call decides what is counted.
 */
using System.Globalization;

namespace Lexaloo.Goals;

/// <summary>What is counted of the calendar.</summary>
public static class DailyLoginBonusV2Taxonomy
{
    private const string Counter = "daily_calendar_v2";
    private const int DaysOfWeek = 7;

    private static DailyLoginBonusManagerV2 Calendar => ModelRoot.Instance!.DailyLoginBonusManagerV2;

    private static string Variant =>
        ModelRoot.Instance!.DailyLoginBonusUIManagerV2.IsPopupVariantEnabled ? "auto_pop_up" : "store_tab";

    private static long CurrentDay => Calendar.ClaimIndex + 1;

    public static void CalendarView() => Track("view", Counter, Calendar.BonusReward?.ProductIdentifier);

    public static void RewardsView() => Track("view", "rewards_overlay", Calendar.BonusReward?.ProductIdentifier);

    public static void InfoView() =>
        Track("view", "daily_calendar_v2_claimed", Calendar.BonusReward?.ProductIdentifier);

    /// <summary>
    /// The gift now being claimed is added by hand, so this belongs before NumberOfDaysClaimed
    /// includes it: with 2 days claimed it sends 3.
    /// </summary>
    public static void CalendarClaim() =>
        Track("claim", Counter, Calendar.BonusReward?.ProductIdentifier, Calendar.NumberOfDaysClaimed + 1);

    /// <summary>
    /// Sends the days left after the current one where the other calls of Track send a product:
    /// ClaimIndex 2 is day 3, so 7 - 3 gives "4".
    /// </summary>
    public static void ErrorViewed() =>
        Track("claim", "error_dialog", (DaysOfWeek - CurrentDay).ToString(CultureInfo.InvariantCulture));

    /// <param name="rewardFlow">Beside what the day has given, else in the store.</param>
    public static void W2EClick(bool rewardFlow, int coins) =>
        Counters.Count(
            Counter,
            "click",
            rewardFlow ? "rewards_dialog_w2e_cta" : "w2e_store_cell_cta",
            family: rewardFlow ? CurrentDay.ToString(CultureInfo.InvariantCulture) : "",
            genus: "coins",
            value: coins
        );

    public static void TooltipViewed(DailyLoginRewardModel reward) =>
        Counters.Count(
            Counter,
            "click",
            "tooltips",
            Variant,
            reward.Status == ClaimStatus.Claimed ? "day_claimed" : "day_unclaimed",
            reward.ProductIdentifier
        );

    private static void Track(string kingdom, string phylum, string? attribute, int? daysClaimed = null) =>
        Counters.Count(
            Counter,
            kingdom,
            phylum,
            Variant,
            (daysClaimed ?? Calendar.NumberOfDaysClaimed).ToString(CultureInfo.InvariantCulture),
            Calendar.CurrentReward?.ProductIdentifier,
            CurrentDay,
            attribute
        );
}

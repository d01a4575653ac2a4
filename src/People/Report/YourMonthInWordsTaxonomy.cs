/*
 * Counts presses on the profile's report buttons and views of reports. Both calls name the
 * granularity through NameOf, so their counts can be matched.
 */
namespace Lexaloo.People;

/// <summary>What is counted of the reports.</summary>
public static class YourMonthInWordsTaxonomy
{
    public static void TrackProfileButtonClicked(StatsGranularity granularity, string period) =>
        Counters.Count("flows", "click_report", "profile_card", NameOf(granularity), genus: period);

    public static void PlayerViewedReportFromSource(string source, StatsGranularity granularity, string period) =>
        Counters.Count("player_report", "view", source, NameOf(granularity), "0", period);

    /// <summary>
    /// Whatever isn't a year counts as monthly.
    /// </summary>
    private static string NameOf(StatsGranularity granularity) =>
        granularity == StatsGranularity.year ? "player_report_yearly" : "player_report_monthly";
}

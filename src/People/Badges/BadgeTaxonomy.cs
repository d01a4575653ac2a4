namespace Lexaloo.People;

/// <summary>What is counted of badges.</summary>
public static class BadgeTaxonomy
{
    private const string Case = "badge_case";

    public static void TrackBadgeCaseCount(int count) =>
        Counters.Count("flows", Case, clazz: "viewed", genus: $"{count}");

    public static void TrackViewBadgeCase(HqxId opponent) =>
        Counters.Count("profiles", "other_profile_screen", "viewed", "opp_badge_case", value: opponent.Value);

    public static void TrackFilterOptionSelected(BadgeType type) =>
        Counters.Count("flows", Case, "filter", "click", $"{type}");

    public static void TrackBadgeCaseBadgeClicked(string title) =>
        Counters.Count("flows", Case, "badge", "click", title);
}

/*
 * Names the events of the badge screens and hands them to Counters; it keeps no state. Types and
 * counts go out as text, so renaming a BadgeType member changes what is counted.
 */
namespace Lexaloo.People;

/// <summary>What is counted of badges.</summary>
public static class BadgeTaxonomy
{
    private const string Case = "badge_case";

    /// <summary>
    /// The number of badges goes into genus as text, and not into value.
    /// </summary>
    public static void TrackBadgeCaseCount(int count) =>
        Counters.Count("flows", Case, clazz: "viewed", genus: $"{count}");

    /// <summary>
    /// Here value is the id of the player whose case is viewed, not an amount.
    /// </summary>
    public static void TrackViewBadgeCase(HqxId opponent) =>
        Counters.Count("profiles", "other_profile_screen", "viewed", "opp_badge_case", value: opponent.Value);

    public static void TrackFAQClicked() => Counters.Count("flows", "badge_section", "faq_button", "clicked");

    public static void TrackFilterOptionSelected(BadgeType type) =>
        Counters.Count("flows", Case, "filter", "click", $"{type}");

    /// <summary>A badge that can be won now leads to where it is won.</summary>
    public static void OnBadgeCaseCarouselClicked(ChallengeType type) =>
        Counters.Count("flows", Case, "banner", "clicked", $"{type}");

    public static void TrackBadgeCaseBadgeClicked(string title) =>
        Counters.Count("flows", Case, "badge_icon", "clicked", title);
}

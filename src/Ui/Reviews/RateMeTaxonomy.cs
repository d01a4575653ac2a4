/*
 * Counts each step of the question for a review under one flow and feature: the view, the button
 * pressed, and whether the store's request succeeded.
 */
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>What is counted of the question for a review.</summary>
internal static class RateMeTaxonomy
{
    public static void DialogRateUsViewed() => Count("viewed");

    public static void DialogRateUsClicked() => Count("clicked", "rate_us");

    public static void DialogNotNowClicked() => Count("clicked", "not_now");

    public static void DialogRateUsRequestProcessed(bool succeeded) =>
        Count("review_requested", succeeded ? "success" : "fail");

    private static void Count(string phylum, string? clazz = null) => Counters.Count("flows", "rate_me", phylum, clazz);
}

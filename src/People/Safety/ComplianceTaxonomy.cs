/*
 * Counts views and clicks of the notices about blocked and suspended accounts, all under the
 * "flows" counter, with the kind of notice first and what happened to it second.
 */
namespace Lexaloo.People;

/// <summary>What is counted of players who may play no more.</summary>
public static class ComplianceTaxonomy
{
    public static void TrackDeleteDialogViewed() => Count("account_blocked", "viewed");

    public static void TrackDeleteDialogClicked() => Count("account_blocked", "clicked", "check_status");

    public static void TrackSuspendDialogViewed() => Count("account_suspended", "viewed");

    private static void Count(string kingdom, string phylum, string? clazz = null) =>
        Counters.Count("flows", kingdom, phylum, clazz);
}

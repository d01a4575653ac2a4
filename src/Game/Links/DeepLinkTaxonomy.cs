/*
 * Counts a link by its own taxonomy, with defaults for what it leaves out.
 */
using Lexaloo.App;

namespace Lexaloo.Game;

internal static class DeepLinkTaxonomy
{
    /// <summary>
    /// Only null is replaced, not empty text. Without phylum and action, the phylum stays null.
    /// </summary>
    public static void TrackDeepLink(DeepLinkParameters parameters) =>
        Counters.Count(
            parameters.LxCounter ?? "flows",
            parameters.LxKingdom ?? "deeplink",
            parameters.LxPhylum ?? parameters.LxAction?.ToString(),
            parameters.LxClass,
            parameters.LxFamily,
            parameters.LxGenus,
            value: parameters.LxValue,
            attribute: parameters.LxMilestone
        );
}

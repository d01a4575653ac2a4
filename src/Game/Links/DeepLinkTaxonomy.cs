using Lexaloo.App;

namespace Lexaloo.Game;

internal static class DeepLinkTaxonomy
{
    public static void TrackDeepLink(DeepLinkParameters parameters) =>
        ModelRoot
            .Instance?.Find<IAnalyticsManager>()
            ?.LogCounterEvent(
                parameters.LxCounter ?? "flows",
                parameters.LxValue,
                parameters.LxKingdom ?? "deeplink",
                parameters.LxPhylum ?? parameters.LxAction?.ToString(),
                parameters.LxClass,
                parameters.LxFamily,
                parameters.LxGenus,
                parameters.LxMilestone
            );
}

using Lexaloo.App;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Home;

/// <summary>What is counted of the cards above the games.</summary>
public static class FeatureCarouselTaxonomy
{
    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    /// <param name="visible">All cards that the carousel has now.</param>
    public static void TrackFeatureCarouselCellViewed(
        FeatureCarouselSectionData card,
        IEnumerable<FeatureCarouselSectionData> visible
    ) =>
        Analytics?.LogCounterEvent(
            "flows",
            kingdom: "feature_carousel",
            phylum: card.SectionName.GetEnumStringValue(),
            clazz: "viewed",
            family: card.BundleId,
            genus: string.Join('-', visible.Select(static other => other.SectionName)).ToLowerInvariant()
        );

    public static void TrackFeatureCarouselCellClick(FeatureCarouselSectionData card) =>
        Analytics?.LogCounterEvent(
            "flows",
            card.SectionDataIndex,
            "feature_carousel",
            card.SectionName.GetEnumStringValue(),
            "clicked",
            genus: card.BundleId
        );
}

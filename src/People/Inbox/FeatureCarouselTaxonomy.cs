using Lexaloo.Common.Enumerations;

namespace Lexaloo.People;

/// <summary>What is counted of the cards above the games.</summary>
public static class FeatureCarouselTaxonomy
{
    /// <param name="visible">All cards that the carousel has now.</param>
    public static void TrackFeatureCarouselCellViewed(
        FeatureCarouselSectionData card,
        IEnumerable<FeatureCarouselSectionData> visible
    ) =>
        Counters.Count(
            "flows",
            "feature_carousel",
            PhylumOf(card),
            "viewed",
            card.BundleId,
            string.Join('-', visible.Select(static other => other.SectionName)).ToLowerInvariant()
        );

    public static void TrackFeatureCarouselCellClick(FeatureCarouselSectionData card) =>
        Counters.Count(
            "flows",
            "feature_carousel",
            PhylumOf(card),
            "clicked",
            genus: card.BundleId,
            value: card.SectionDataIndex
        );

    /// <summary>Each of the news is counted for itself.</summary>
    private static string PhylumOf(FeatureCarouselSectionData card) =>
        card is { SectionName: FeatureCarouselSection.CommsChannel, BundleId: { } news }
            ? news
            : card.SectionName.GetEnumStringValue();
}

namespace Lexaloo.Game;

/// <param name="SectionDataIndex">Of the card among those of its kind.</param>
/// <param name="BundleId">Of an offer.</param>
public sealed record FeatureCarouselSectionData(
    FeatureCarouselSection SectionName,
    int SectionDataIndex,
    string? BundleId = null
);

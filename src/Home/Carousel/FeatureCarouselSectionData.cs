using Lexaloo.Game;

namespace Lexaloo.Home;

/// <param name="SectionDataIndex">Of the card among those of its kind.</param>
public sealed record FeatureCarouselSectionData(FeatureCarouselSection SectionName, int SectionDataIndex);

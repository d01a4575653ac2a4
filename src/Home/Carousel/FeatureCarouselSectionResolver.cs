namespace Lexaloo.Home;

/// <summary>Each kind of card has its template.</summary>
public sealed class FeatureCarouselSectionResolver() : ListCellResolver(FeatureList.Carousel)
{
    protected override string? KindOf(object? data) => (data as FeatureCarouselSectionData)?.SectionName.ToString();
}

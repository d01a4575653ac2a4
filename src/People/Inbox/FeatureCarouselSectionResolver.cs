namespace Lexaloo.People;

/// <summary>Each kind of card above the games has its template, which the inbox shows too.</summary>
public sealed class FeatureCarouselSectionResolver() : ListCellResolver(FeatureList.Carousel)
{
    protected override string? KindOf(object? data) => (data as FeatureCarouselSectionData)?.SectionName.ToString();
}

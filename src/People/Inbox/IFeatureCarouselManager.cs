namespace Lexaloo.People;

/// <summary>The cards of features above the games, which the inbox has too.</summary>
public interface IFeatureCarouselManager
{
    IReadOnlyList<FeatureCarouselSectionData> VisibleSections { get; }
}

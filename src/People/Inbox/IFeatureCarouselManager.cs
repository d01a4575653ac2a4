namespace Lexaloo.People;

/// <summary>The cards of features above the games, which the inbox has too.</summary>
public interface IFeatureCarouselManager
{
    IReadOnlyList<FeatureCarouselSectionData> VisibleSections { get; }

    /// <param name="place">The section of the games list that asks.</param>
    /// <returns>What a feature wants to point at there, once.</returns>
    CarouselHighlightEvent? TakeHighlight(GamesListSectionType place);
}

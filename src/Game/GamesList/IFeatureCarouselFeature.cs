namespace Lexaloo.Game;

/// <summary>
/// Has cards in the carousel above the games. Rows say where they stand and how they look. Dispatch a
/// CarouselNeedsUpdateEvent when their number changes.
/// </summary>
public interface IFeatureCarouselFeature
{
    FeatureCarouselSection SectionName { get; }

    int CardCount { get; }

    /// <summary>What a card sells, if it does.</summary>
    string? GetBundleId(int card) => null;

    /// <summary>Ends when the cards are known after a login.</summary>
    Task WhenReady => Task.CompletedTask;
}

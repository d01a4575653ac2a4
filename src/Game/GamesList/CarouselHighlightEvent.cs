using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>Points at a card above the games with a hint. The list scrolls there.</summary>
/// <param name="TooltipDescriptionKey">A text in "Main".</param>
public sealed record CarouselHighlightEvent(
    FeatureCarouselSection Section,
    string TooltipDescriptionKey,
    Action? OnShow = null,
    Action? OnHide = null
) : IEvent;

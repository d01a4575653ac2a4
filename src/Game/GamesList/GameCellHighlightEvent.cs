using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>Points at a game of the list with a hint. Its text may name the {opponent}.</summary>
/// <param name="TooltipDescriptionKey">A text in "Main".</param>
public sealed record GameCellHighlightEvent(
    string TooltipDescriptionKey,
    long GameId,
    Action? OnShow = null,
    Action? OnHide = null
) : IEvent;

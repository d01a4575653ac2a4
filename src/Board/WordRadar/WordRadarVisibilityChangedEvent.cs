namespace Lexaloo.Board;

/// <summary>The board marks where tiles can go.</summary>
/// <param name="WordRadarModel">None when it doesn't any more.</param>
/// <param name="IsPlus">The best places stand out.</param>
public sealed record WordRadarVisibilityChangedEvent(WordRadarModel? WordRadarModel, bool IsPlus) : IEvent;

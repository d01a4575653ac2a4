namespace Lexaloo.Board;

/// <summary>A word shows on the board and in the rack.</summary>
/// <param name="WordClueModel">None when none shows any more.</param>
/// <param name="IsSupercharge">It is the better one.</param>
/// <param name="IsNew">The player has just paid for it, so he looks nearer.</param>
public sealed record WordClueVisibilityChangedEvent(
    WordClueModel? WordClueModel,
    bool IsSupercharge,
    bool IsNew = false
) : IEvent;

namespace Lexaloo.Board;

/// <summary>A player is to learn what a helper does.</summary>
/// <param name="HintKey">Why it would help him now; none for what it does in general.</param>
/// <param name="Track">Counts that the player sees it ("view"), tries the helper ("click") or doesn't ("dismiss").</param>
public sealed record HelperFtueEvent(
    PowerupType Type,
    string? HintKey = null,
    Action<PowerupType, string>? Track = null
) : IEvent;

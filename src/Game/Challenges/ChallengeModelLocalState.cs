namespace Lexaloo.Game;

/// <summary>What the player has seen of a challenge. The back end doesn't know.</summary>
public sealed class ChallengeModelLocalState
{
    public bool IsNew { get; set; } = true;
    public bool IsCompletionAcknowledged { get; set; }
    public bool IsSeenInEventsTab { get; set; }
}

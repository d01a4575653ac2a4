using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>What the player has seen of a goal. The back end doesn't know.</summary>
public sealed class ChallengeGoalModelLocalState
{
    public bool IsCompletionAcknowledged { get; set; }
    public bool IsNew { get; set; } = true;

    /// <summary>It was open when the app began, and hasn't been claimed since.</summary>
    [JsonIgnore]
    public bool IsPendingInSession { get; set; }
}

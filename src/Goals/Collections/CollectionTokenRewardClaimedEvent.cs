namespace Lexaloo.Goals;

/// <summary>Prizes with tokens came, and have been shown.</summary>
public sealed record CollectionTokenRewardClaimedEvent(string Token) : IEvent
{
    /// <summary>There is something to say about them, and the player reads it.</summary>
    public bool IsShown { get; set; }
}

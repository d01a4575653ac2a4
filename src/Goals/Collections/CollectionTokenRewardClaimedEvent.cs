namespace Lexaloo.Goals;

/// <summary>Prizes with tokens came, and have been shown.</summary>
public sealed record CollectionTokenRewardClaimedEvent(string Token) : IEvent;

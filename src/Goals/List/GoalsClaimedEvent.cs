namespace Lexaloo.Goals;

/// <summary>Keys that were tapped have come, or have not: then they wait again.</summary>
public sealed record GoalsClaimedEvent(bool HaveCome) : IEvent;

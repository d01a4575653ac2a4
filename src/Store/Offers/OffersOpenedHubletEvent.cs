namespace Lexaloo.Store;

/// <summary>The player has just made moves enough for an offer, or seen his first banner.</summary>
public sealed class OffersOpenedHubletEvent : IEvent;

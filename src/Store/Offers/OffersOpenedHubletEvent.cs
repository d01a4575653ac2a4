namespace Lexaloo.Store;

/// <summary>The player has just made moves enough for an offer.</summary>
public sealed class OffersOpenedHubletEvent : IEvent;

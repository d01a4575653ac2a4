namespace Lexaloo.Store;

/// <summary>The player wants one of something at once, without being asked again.</summary>
public sealed record InstantBuyEvent(string ProductKey) : IEvent;

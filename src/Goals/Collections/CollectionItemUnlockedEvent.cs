namespace Lexaloo.Goals;

/// <summary>Something of a collection is the player's now.</summary>
public sealed record CollectionItemUnlockedEvent(string UnlockedProductIdentifier) : IEvent;

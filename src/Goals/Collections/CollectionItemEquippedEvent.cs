namespace Lexaloo.Goals;

/// <summary>The player wears something else of a collection.</summary>
public sealed class CollectionItemEquippedEvent : SingletonEvent<CollectionItemEquippedEvent>;

using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>The player wears something else of a collection.</summary>
public sealed class CollectionItemEquippedEvent : SingletonEvent<CollectionItemEquippedEvent>;

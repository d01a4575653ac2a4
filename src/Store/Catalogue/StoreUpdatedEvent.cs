namespace Lexaloo.Store;

/// <summary>The store sells other things than before, or at other prices.</summary>
public sealed class StoreUpdatedEvent : SingletonEvent<StoreUpdatedEvent>, IToldOnce;

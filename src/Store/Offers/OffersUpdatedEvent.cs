namespace Lexaloo.Store;

/// <summary>Other offers can be had than before, or they say something else.</summary>
public sealed class OffersUpdatedEvent : SingletonEvent<OffersUpdatedEvent>;

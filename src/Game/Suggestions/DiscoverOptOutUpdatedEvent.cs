using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player wants to meet others, or no longer does.</summary>
public sealed record DiscoverOptOutUpdatedEvent(bool HasOptedOut) : IEvent;

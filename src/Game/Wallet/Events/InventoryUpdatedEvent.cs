using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The back end has told the whole inventory.</summary>
/// <param name="HasChanged">Whether anything in it is different from what was known.</param>
public sealed record InventoryUpdatedEvent(bool HasChanged) : IEvent;

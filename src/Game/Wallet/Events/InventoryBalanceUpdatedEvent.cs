using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player has more or fewer of these products.</summary>
public sealed record InventoryBalanceUpdatedEvent(IReadOnlyCollection<string> ProductIdentifiers) : IEvent;

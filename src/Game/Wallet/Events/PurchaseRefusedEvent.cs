using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>What the player was told is on its way doesn't come: it is no longer sold, and he has paid nothing.</summary>
/// <param name="ProductId">As the device's store calls it.</param>
public sealed record PurchaseRefusedEvent(string ProductId) : IEvent;

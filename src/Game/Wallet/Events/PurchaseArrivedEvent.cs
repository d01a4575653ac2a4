using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player has what he was told is on its way.</summary>
/// <param name="ProductId">As the device's store calls it.</param>
public sealed record PurchaseArrivedEvent(string ProductId) : IEvent;

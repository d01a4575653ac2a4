/*
 * Announces the coin products, at login as soon as they are loaded.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record CoinProductsUpdatedEvent(IReadOnlyCollection<CoinProductModel> CoinProducts) : IEvent;

/*
 * Carries the coin balance before and after; both are equal at login.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record CoinBalanceUpdatedEvent(int OldBalance, int NewBalance) : IEvent;

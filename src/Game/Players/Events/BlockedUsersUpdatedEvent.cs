/*
 * Carries a set of player ids over the event bus, by reference.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public sealed record BlockedUsersUpdatedEvent(IReadOnlySet<HqxId> HqxIds) : IEvent;

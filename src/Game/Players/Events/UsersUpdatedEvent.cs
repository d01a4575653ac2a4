/*
 * Carries account Pids over the event bus, not HqxIds.
 */
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record UsersUpdatedEvent(IReadOnlySet<Pid> Pids) : IEvent;

/*
 * Carries the Pid that a ban concerns to whoever subscribes.
 */
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

public sealed record AccountBannedEvent(Pid Pid) : IEvent;

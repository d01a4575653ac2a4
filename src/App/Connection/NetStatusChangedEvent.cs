/*
 * Dispatched by NetStatusManager after the observable has the new value.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

public sealed record NetStatusChangedEvent(bool IsOnline) : IEvent;

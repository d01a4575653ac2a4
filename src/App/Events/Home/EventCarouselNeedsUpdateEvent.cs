/*
 * Asks for an event carousel update; HomeLists.Update dispatches it second.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class EventCarouselNeedsUpdateEvent : SingletonEvent<EventCarouselNeedsUpdateEvent>, IToldOnce;

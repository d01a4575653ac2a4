/*
 * Signals that the carousel was updated; also marked as IToldOnce.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CarouselUpdatedEvent : SingletonEvent<CarouselUpdatedEvent>, IToldOnce;

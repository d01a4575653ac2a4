/*
 * Asks for a carousel update; HomeLists.Update dispatches it first.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CarouselNeedsUpdateEvent : SingletonEvent<CarouselNeedsUpdateEvent>;

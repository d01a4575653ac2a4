/*
 * Signals that the collection screen has opened, without naming a collection.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CollectionScreenOpenedEvent : SingletonEvent<CollectionScreenOpenedEvent>;

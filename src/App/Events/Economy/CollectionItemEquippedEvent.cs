using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CollectionItemEquippedEvent : SingletonEvent<CollectionItemEquippedEvent>;

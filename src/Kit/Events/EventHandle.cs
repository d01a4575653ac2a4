using Brisko.EventBus.Interfaces;

namespace Brisko.EventBus;

/// <summary>What a subscriber keeps to end its subscription; an empty identifier means that there is none.</summary>
public sealed class EventHandle<T>(Guid guid)
    where T : class, IEvent
{
    public Guid Guid { get; } = guid;
}

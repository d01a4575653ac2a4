/*
 * Receives the events that a bus delivers to its subscribers.
 */
namespace Brisko.EventBus.Interfaces;

public interface IEventSubscriber<in T>
    where T : IEvent
{
    void OnEvent(T eventData);
}

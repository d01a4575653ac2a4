/*
 * Hides target and event types, so one collection holds all subscriptions.
 */
namespace Brisko.EventBus.Interfaces;

public interface ISubscription
{
    void Publish(IEvent? eventData);
}

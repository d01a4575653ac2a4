/*
 * Ties one subscription to its target through a weak reference. Publish checks that the target
 * still lives, then that the event has the right type, and logs what OnEvent throws, so the bus
 * can go on to the next subscriber.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;

namespace Brisko.EventBus;

/// <summary>Delivers to a target without keeping it alive.</summary>
public sealed class WeakSubscription<TTarget, TEvent>(TTarget target) : ISubscription
    where TTarget : class, IEventSubscriber<TEvent>
    where TEvent : class, IEvent
{
    private readonly WeakReference<TTarget> _weakReference = new(target);

    public void Publish(IEvent? eventData)
    {
        if (!_weakReference.TryGetTarget(out var subscriber))
            return;

        // Null fails this test too, so a null event is logged and doesn't reach OnEvent.
        if (eventData is not TEvent typed)
        {
            Log<ThreadDispatcherEventBus>.Error(
                "Target {0} of subscription {1} was unable to cast eventData {2} to the correct type.",
                typeof(TTarget),
                typeof(TEvent),
                eventData
            );
            return;
        }

        try
        {
            subscriber.OnEvent(typed);
        }
        catch (Exception e)
        {
            Log<ThreadDispatcherEventBus>.Error(
                e,
                "Target {0} of subscription {1} threw exception during {2}.",
                typeof(TTarget),
                typeof(TEvent),
                nameof(subscriber.OnEvent)
            );
        }
    }
}

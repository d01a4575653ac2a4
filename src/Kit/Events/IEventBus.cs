using System.Collections;

namespace Brisko.EventBus.Interfaces;

/// <summary>
/// Delivers each event to the subscribers of its class. Subscribers are held weakly, and keep the handle that
/// ends their subscription.
/// </summary>
public interface IEventBus
{
    void Subscribe<TTarget, TEvent>(TTarget target, ref EventHandle<TEvent>? eventHandle)
        where TTarget : class, IEventSubscriber<TEvent>
        where TEvent : class, IEvent;

    /// <summary>Ends the subscription, if there is one, and clears the caller's handle.</summary>
    void Unsubscribe<TEvent>(ref EventHandle<TEvent>? eventHandle)
        where TEvent : class, IEvent;

    void Dispatch<TEvent>(TEvent eventData)
        where TEvent : class, IEvent;

    /// <summary>The same, one subscriber after the other as the caller goes on, for an event that sets off much.</summary>
    IEnumerable DispatchInParts<TEvent>(TEvent eventData)
        where TEvent : class, IEvent;

    /// <summary>Subscriptions not ended yet, those of vanished targets included.</summary>
    int GetSubscriptionCount<TEvent>()
        where TEvent : class, IEvent;
}

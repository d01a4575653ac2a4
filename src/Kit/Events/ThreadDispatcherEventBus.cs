using System.Collections;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Brisko.EventBus;

/// <summary>A bus whose events are delivered where a thread dispatcher runs its work.</summary>
public sealed class ThreadDispatcherEventBus(ThreadDispatcherBase threadDispatcher, IEventBus? eventBus = null)
    : IEventBus
{
    private readonly IEventBus _eventBus = eventBus ?? new ConcurrentEventBus();

    public void Subscribe<TTarget, TEvent>(TTarget target, ref EventHandle<TEvent>? eventHandle)
        where TTarget : class, IEventSubscriber<TEvent>
        where TEvent : class, IEvent => _eventBus.Subscribe(target, ref eventHandle);

    public void Unsubscribe<TEvent>(ref EventHandle<TEvent>? eventHandle)
        where TEvent : class, IEvent => _eventBus.Unsubscribe(ref eventHandle);

    /// <summary>Screens go last, and what they tell then reaches nobody.</summary>
    public void Dispatch<TEvent>(TEvent eventData)
        where TEvent : class, IEvent
    {
        if (!threadDispatcher.IsDisposed)
            threadDispatcher.Invoke(() => _eventBus.Dispatch(eventData));
    }

    /// <summary>The caller is where the work runs.</summary>
    public IEnumerable DispatchInParts<TEvent>(TEvent eventData)
        where TEvent : class, IEvent => _eventBus.DispatchInParts(eventData);

    public int GetSubscriptionCount<TEvent>()
        where TEvent : class, IEvent => _eventBus.GetSubscriptionCount<TEvent>();
}

using System.Collections;
using System.Collections.Immutable;
using System.Diagnostics.CodeAnalysis;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;

namespace Brisko.EventBus;

/// <summary>
/// The bus itself. One lock is held during every operation, the calls of subscribers included; they may use the bus
/// from inside <see cref="IEventSubscriber{T}.OnEvent"/>.
/// </summary>
public sealed class ConcurrentEventBus : IEventBus
{
    private readonly Lock _thisLock = new();
    private readonly Dictionary<Type, ImmutableArray<Entry>> _subscriptionsPerEventType = [];

    public void Subscribe<TTarget, TEvent>(TTarget target, ref EventHandle<TEvent>? eventHandle)
        where TTarget : class, IEventSubscriber<TEvent>
        where TEvent : class, IEvent
    {
        lock (_thisLock)
        {
            if (IsSubscribed(eventHandle))
            {
                Log<ConcurrentEventBus>.Error(
                    "Handle already subscribed! Re-subscribing. Target={0} Event={1}",
                    typeof(TTarget),
                    typeof(TEvent)
                );
                Unsubscribe(ref eventHandle);
            }

            var entry = new Entry(Guid.NewGuid(), new WeakSubscription<TTarget, TEvent>(target));
            _subscriptionsPerEventType[typeof(TEvent)] = SubscriptionsOf(typeof(TEvent)).Add(entry);
            eventHandle = new EventHandle<TEvent>(entry.Guid);
        }
    }

    public void Unsubscribe<TEvent>(ref EventHandle<TEvent>? eventHandle)
        where TEvent : class, IEvent
    {
        if (!IsSubscribed(eventHandle))
            return;

        var guid = eventHandle.Guid;
        lock (_thisLock)
        {
            var entries = SubscriptionsOf(typeof(TEvent));
            if (entries.FirstOrDefault(entry => entry.Guid == guid) is { } ended)
            {
                ended.Ended = true;
                _subscriptionsPerEventType[typeof(TEvent)] = entries.Remove(ended);
            }
        }
        eventHandle = null;
    }

    public void Dispatch<TEvent>(TEvent eventData)
        where TEvent : class, IEvent
    {
        lock (_thisLock)
        {
            // Whoever subscribes during this pass waits for the next event; whoever is unsubscribed is left out.
            foreach (var entry in SubscriptionsOf(KeyOf(eventData)))
                if (!entry.Ended)
                    entry.Subscription.Publish(eventData);
        }
    }

    public IEnumerable DispatchInParts<TEvent>(TEvent eventData)
        where TEvent : class, IEvent
    {
        ImmutableArray<Entry> entries;
        lock (_thisLock)
            entries = SubscriptionsOf(KeyOf(eventData));
        foreach (var entry in entries)
        {
            lock (_thisLock)
                if (!entry.Ended)
                    entry.Subscription.Publish(eventData);
            yield return entry;
        }
    }

    public int GetSubscriptionCount<TEvent>()
        where TEvent : class, IEvent
    {
        lock (_thisLock)
            return SubscriptionsOf(typeof(TEvent)).Length;
    }

    private ImmutableArray<Entry> SubscriptionsOf(Type eventType) =>
        _subscriptionsPerEventType.TryGetValue(eventType, out var entries) ? entries : [];

    private static Type KeyOf<TEvent>(TEvent? eventData)
        where TEvent : class, IEvent =>
        eventData != null && EventClass<TEvent>.IsRuntimeEvent ? eventData.GetType() : typeof(TEvent);

    private static bool IsSubscribed<TEvent>([NotNullWhen(true)] EventHandle<TEvent>? eventHandle)
        where TEvent : class, IEvent => eventHandle != null && eventHandle.Guid != Guid.Empty;

    private static class EventClass<TEvent>
    {
        public static readonly bool IsRuntimeEvent = typeof(IRuntimeEvent).IsAssignableFrom(typeof(TEvent));
    }

    private sealed class Entry(Guid guid, ISubscription subscription)
    {
        public Guid Guid { get; } = guid;

        public ISubscription Subscription { get; } = subscription;

        public bool Ended { get; set; }
    }
}

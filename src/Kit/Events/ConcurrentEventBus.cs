/*
 * Delivers events to weakly held subscribers, grouped by event type. Subscribe stores an entry and
 * gives the caller a handle whose Guid finds that entry again in Unsubscribe. Dispatch and
 * DispatchInParts share _isDelivering: the outermost delivery sets it, IToldOnce events dispatched
 * meanwhile go into _waiting, and DeliverWhatFollows sends them before it clears the flag. The
 * lock is reentrant, which is what lets a subscriber call back into the bus on the same thread.
 */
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
    /// <summary>
    /// The arrays are replaced and not changed, so a pass that is under way keeps the list it began
    /// with.
    /// </summary>
    private readonly Dictionary<Type, ImmutableArray<Entry>> _subscriptionsPerEventType = [];

    /// <summary>What waits until the event that is delivered now has reached everybody.</summary>
    private readonly OrderedDictionary<Type, IToldOnce> _waiting = [];
    /// <summary>
    /// Guarded by the lock, yet stays true between the steps of DispatchInParts, while the lock is
    /// free.
    /// </summary>
    private bool _isDelivering;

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
                // Ends the old entry first; once the handle is overwritten, the caller could no
                // longer end it.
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
                // A pass under way still has the old array with this entry, so removal alone
                // wouldn't stop its delivery.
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
            var key = KeyOf(eventData);
            // While A is delivered, a plain event B goes out at once, inside A's delivery; an
            // IToldOnce event dispatched twice is stored once, as TryAdd keeps the first, and
            // follows after A.
            if (!_isDelivering)
                DeliverWithAllThatFollows(key, eventData);
            else if (eventData is IToldOnce news)
                _waiting.TryAdd(key, news);
            else
                Deliver(key, eventData);
        }
    }

    /// <summary>
    /// An iterator: nothing is delivered until the caller enumerates, and the subscribers are those
    /// of that moment.
    /// </summary>
    public IEnumerable DispatchInParts<TEvent>(TEvent eventData)
        where TEvent : class, IEvent
    {
        ImmutableArray<Entry> entries;
        bool isWithinAnother;
        lock (_thisLock)
        {
            entries = SubscriptionsOf(KeyOf(eventData));
            (isWithinAnother, _isDelivering) = (_isDelivering, true);
        }
        try
        {
            foreach (var entry in entries)
            {
                lock (_thisLock)
                    if (!entry.Ended)
                        entry.Subscription.Publish(eventData);
                yield return entry;
            }
        }
        finally
        {
            // Also when the caller doesn't go on to the end.
            if (!isWithinAnother)
                lock (_thisLock)
                    DeliverWhatFollows();
        }
    }

    public int GetSubscriptionCount<TEvent>()
        where TEvent : class, IEvent
    {
        lock (_thisLock)
            return SubscriptionsOf(typeof(TEvent)).Length;
    }

    private void DeliverWithAllThatFollows(Type key, IEvent? eventData)
    {
        _isDelivering = true;
        Deliver(key, eventData);
        DeliverWhatFollows();
    }

    private void DeliverWhatFollows()
    {
        while (_waiting.Count > 0)
        {
            var (nextKey, next) = _waiting.GetAt(0);
            // Taken out before delivery, so the same event type dispatched during it can queue
            // again and is sent by a later turn of the loop.
            _waiting.RemoveAt(0);
            Deliver(nextKey, next);
        }
        _isDelivering = false;
    }

    // Whoever subscribes during this pass waits for the next event; whoever is unsubscribed is left out.
    private void Deliver(Type key, IEvent? eventData)
    {
        foreach (var entry in SubscriptionsOf(key))
            if (!entry.Ended)
                entry.Subscription.Publish(eventData);
    }

    private ImmutableArray<Entry> SubscriptionsOf(Type eventType) =>
        _subscriptionsPerEventType.TryGetValue(eventType, out var entries) ? entries : [];

    /// <summary>
    /// The declared type decides: only if TEvent itself is an IRuntimeEvent is the object's own
    /// class used. A null event falls back to TEvent.
    /// </summary>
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

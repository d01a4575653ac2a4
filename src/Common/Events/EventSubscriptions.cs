using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;

namespace Lexaloo.Common.Events;

/// <summary>What one object hears on the app's bus and of values, all until it stops listening.</summary>
public sealed class EventSubscriptions
{
    private readonly Dictionary<object, (object Listener, Action End)> _heard = [];

    /// <summary>Nothing happens for an event that is heard already, by the same listener.</summary>
    public void Add<TEvent>(IEventSubscriber<TEvent> target)
        where TEvent : class, IEvent => Add(target, target);

    /// <summary>Nothing happens for a value that the same action follows already.</summary>
    public void Add(Action follow, params ReadOnlySpan<INotifyOnChanged> values)
    {
        foreach (var value in values)
            if (!_heard.TryGetValue((value, follow.Method), out var known))
                _heard.Add(
                    (value, follow.Method),
                    (follow, new DataFlowAction(follow, invokeNow: false, value).Dispose)
                );
            else if (!known.Listener.Equals(follow))
                Log<EventSubscriptions>.Error(
                    "{0} follows this value already, and isn't called with what it has captured now",
                    follow.Method
                );
    }

    /// <summary>For who only needs to know that it has happened.</summary>
    public void Add<TEvent>(Action heard)
        where TEvent : class, IEvent => Add(new Listener<TEvent>(_ => heard()), heard);

    public void Add<TEvent>(Action<TEvent> heard)
        where TEvent : class, IEvent => Add(new Listener<TEvent>(heard), heard);

    public void End()
    {
        foreach (var (_, end) in _heard.Values)
            end();
        _heard.Clear();
    }

    /// <param name="listener">Tells it from others.</param>
    private void Add<TEvent>(IEventSubscriber<TEvent> target, object listener)
        where TEvent : class, IEvent
    {
        if (_heard.TryGetValue(typeof(TEvent), out var known))
        {
            if (!known.Listener.Equals(listener))
                Log<EventSubscriptions>.Error(
                    "{0} is heard already, and {1} doesn't hear it",
                    typeof(TEvent).Name,
                    (listener as Delegate)?.Method ?? listener
                );
            return;
        }
        var bus = GameEventBus.Instance;
        EventHandle<TEvent>? handle = null;
        bus.Subscribe(target, ref handle);
        _heard.Add(typeof(TEvent), (listener, () =>
            {
                bus.Unsubscribe(ref handle);
                // The bus holds nobody, so whoever hears by an action alone is held here until now.
                GC.KeepAlive(target);
            }));
    }

    private sealed class Listener<TEvent>(Action<TEvent> heard) : IEventSubscriber<TEvent>
        where TEvent : class, IEvent
    {
        public void OnEvent(TEvent eventData) => heard(eventData);
    }
}

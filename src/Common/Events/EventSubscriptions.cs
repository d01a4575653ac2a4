using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;

namespace Lexaloo.Common.Events;

/// <summary>What one object hears on the app's bus and of values, all until it stops listening.</summary>
public sealed class EventSubscriptions
{
    private readonly Dictionary<object, Action> _ends = [];

    /// <summary>Nothing happens for an event that is heard already.</summary>
    public void Add<TEvent>(IEventSubscriber<TEvent> target)
        where TEvent : class, IEvent
    {
        if (_ends.ContainsKey(typeof(TEvent)))
            return;
        var bus = GameEventBus.Instance;
        EventHandle<TEvent>? handle = null;
        bus.Subscribe(target, ref handle);
        _ends.Add(typeof(TEvent), () =>
        {
            bus.Unsubscribe(ref handle);
            // The bus holds nobody, so whoever hears by an action alone is held here until now.
            GC.KeepAlive(target);
        });
    }

    /// <summary>Nothing happens for a value that is followed already.</summary>
    public void Add(Action follow, params ReadOnlySpan<INotifyOnChanged> values)
    {
        foreach (var value in values)
            if (!_ends.ContainsKey(value))
                _ends.Add(value, new DataFlowAction(follow, invokeNow: false, value).Dispose);
    }

    /// <summary>For who only needs to know that it has happened.</summary>
    public void Add<TEvent>(Action heard)
        where TEvent : class, IEvent => Add<TEvent>(_ => heard());

    public void Add<TEvent>(Action<TEvent> heard)
        where TEvent : class, IEvent => Add(new Listener<TEvent>(heard));

    public void End()
    {
        foreach (var end in _ends.Values)
            end();
        _ends.Clear();
    }

    private sealed class Listener<TEvent>(Action<TEvent> heard) : IEventSubscriber<TEvent>
        where TEvent : class, IEvent
    {
        public void OnEvent(TEvent eventData) => heard(eventData);
    }
}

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
        _ends.Add(typeof(TEvent), () => bus.Unsubscribe(ref handle));
    }

    /// <inheritdoc cref="Add{TEvent}"/>
    public void Add(INotifyOnChanged value, Action follow)
    {
        if (_ends.TryAdd(value, () => value.Changed -= OnChanged))
            value.Changed += OnChanged;

        void OnChanged(object? sender, EventArgs? e) => follow();
    }

    public void End()
    {
        foreach (var end in _ends.Values)
            end();
        _ends.Clear();
    }
}

using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests;

/// <summary>The events of one kind since this was made. The test keeps it, as the bus doesn't.</summary>
public sealed class Heard<T> : IEventSubscriber<T>
    where T : class, IEvent
{
    private readonly Action<T>? _react;
    private readonly EventHandle<T>? _handle;

    public Heard(Action<T>? react = null)
    {
        _react = react;
        GameEventBus.Instance.Subscribe(this, ref _handle);
    }

    public List<T> Events { get; } = [];

    public int Count => Events.Count;

    public void OnEvent(T eventData)
    {
        Events.Add(eventData);
        _react?.Invoke(eventData);
    }
}

using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests;

/// <summary>The events of a kind that were sent since this was made.</summary>
public sealed class Heard<TEvent> : IEventSubscriber<TEvent>
    where TEvent : class, IEvent
{
    private readonly EventHandle<TEvent>? _handle;

    public Heard() => GameEventBus.Instance.Subscribe(this, ref _handle);

    public List<TEvent> Events { get; } = [];

    public void OnEvent(TEvent eventData) => Events.Add(eventData);
}

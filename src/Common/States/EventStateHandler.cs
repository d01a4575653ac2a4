using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Common.States;

/// <summary>Waits in its state for an event of the app and then moves on.</summary>
public abstract class EventStateHandler<TState, TEvent> : StateHandlerBase<TState>, IEventSubscriber<TEvent>
    where TState : struct, Enum
    where TEvent : class, IEvent
{
    private EventHandle<TEvent>? _eventHandle;

    protected abstract TState NextState { get; }

    /// <summary>The last event that came.</summary>
    protected TEvent? EventData { get; private set; }

    public virtual void OnEvent(TEvent eventData)
    {
        EventData = eventData;
        ChangeState(NextState);
    }

    protected override bool OnEnter()
    {
        GameEventBus.Instance.Subscribe(this, ref _eventHandle);
        return true;
    }

    protected override void OnExit()
    {
        base.OnExit();
        GameEventBus.Instance.Unsubscribe(ref _eventHandle);
    }
}

using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>Over any other screen, until another dialog comes or goes.</summary>
public sealed class AfterTurnOverlayDialogViewModel
    : AfterTurnDialogViewModelBase,
        IEventSubscriber<DialogShownEvent>,
        IEventSubscriber<DialogClosedEvent>
{
    private EventHandle<DialogShownEvent>? _shown;
    private EventHandle<DialogClosedEvent>? _closed;

    public void OnEvent(DialogShownEvent eventData) => CloseFor(eventData.Dialog);

    public void OnEvent(DialogClosedEvent eventData) => CloseFor(eventData.Dialog);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_shown is not null)
            return;
        GameEventBus.Instance.Subscribe(this, ref _shown);
        GameEventBus.Instance.Subscribe(this, ref _closed);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _shown);
        GameEventBus.Instance.Unsubscribe(ref _closed);
        base.OnDestroyed();
    }

    /// <summary>Its own coming and going is told too.</summary>
    private void CloseFor(object other)
    {
        if (other != Object)
            Close();
    }
}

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
    private readonly EventSubscriptions _events = new();

    public void OnEvent(DialogShownEvent eventData) => CloseFor(eventData.Dialog);

    public void OnEvent(DialogClosedEvent eventData) => CloseFor(eventData.Dialog);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _events.Add<DialogShownEvent>(this);
        _events.Add<DialogClosedEvent>(this);
    }

    protected override void OnDestroyed()
    {
        _events.End();
        base.OnDestroyed();
    }

    /// <summary>Its own coming and going is told too.</summary>
    private void CloseFor(object other)
    {
        if (other != Object)
            Close();
    }
}

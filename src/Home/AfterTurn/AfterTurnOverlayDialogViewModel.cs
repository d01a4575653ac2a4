using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>Over any other screen, until another dialog comes or goes.</summary>
public sealed class AfterTurnOverlayDialogViewModel
    : AfterTurnDialogViewModelBase,
        IEventSubscriber<DialogShownEvent>,
        IEventSubscriber<DialogClosedEvent>
{
    public void OnEvent(DialogShownEvent eventData) => CloseFor(eventData.Dialog);

    public void OnEvent(DialogClosedEvent eventData) => CloseFor(eventData.Dialog);

    protected override IReadOnlyList<AfterTurnBanner> FindBanners() =>
        [.. ModelRoot.AfterTurnUIManager.GetBanners(isOnBoard: false).Take(1)];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DialogShownEvent>(this);
        Events.Add<DialogClosedEvent>(this);
    }

    /// <summary>The overlay's own coming and going is told too.</summary>
    private void CloseFor(object other)
    {
        if (other != Object)
            Close();
    }
}

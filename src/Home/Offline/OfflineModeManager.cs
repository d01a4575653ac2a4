using Brisko.Core.Net;

namespace Lexaloo.Home;

/// <summary>Covers the game while the connection is away. On the board and in puzzles the player goes on.</summary>
public sealed class OfflineModeManager : InjectableBase, IEventSubscriber<DialogClosedEvent>
{
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly NetStatusBase _netStatus;
    private readonly EventSubscriptions _events = new();
    private DataFlowAction? _reaction;
    private DialogController? _overlay;

    public OfflineModeManager(
        IReadOnlyObservable<bool> isOnline,
        DialogManager dialogs,
        NavigationManager navigation,
        NetStatusBase netStatus
    )
    {
        (_isOnline, _dialogs, _navigation, _netStatus) = (isOnline, dialogs, navigation, netStatus);
        Init(dialogs, navigation);
    }

    protected override void InitializeInternal() => Watch().DoNotAwait(Log<OfflineModeManager>.Instance);

    /// <summary>The dialog may have been a puzzle.</summary>
    public void OnEvent(DialogClosedEvent eventData) => HandleConnection();

    protected override void DeInitializeInternal()
    {
        _events.End();
        _reaction?.Dispose();
        _reaction = null;
    }

    /// <summary>A talk at the board doesn't lead away from it.</summary>
    private bool CanGoOn =>
        _navigation.CurrentRoot.Value == NavigationRoot.Gameboard
        || _dialogs.DialogStack.GetDialog<IPlayedOffline>() is not null;

    private async Task Watch()
    {
        // Before it, nobody knows. It doesn't come when the app ends first.
        if (!await _netStatus.WaitForFirstCheck())
            return;
        _reaction?.Dispose();
        _reaction = new DataFlowAction(
            HandleConnection,
            invokeNow: true,
            _isOnline,
            _navigation.CurrentRoute,
            _navigation.IsNavigating
        );
        _events.End();
        _events.Add<DialogClosedEvent>(this);
    }

    private void HandleConnection()
    {
        if (_isOnline.Value || CanGoOn)
            Uncover();
        // A link closes all that lies open, and it comes again where that has led.
        else if (
            _overlay is null
            || _overlay.DialogState >= DialogLifecycle.AnimatingOut && !_navigation.IsNavigating.Value
        )
            Show().DoNotAwait(Log<OfflineModeManager>.Instance);
    }

    private void Uncover()
    {
        if (_overlay is not { } overlay)
            return;
        _overlay = null;
        overlay.Close();
        if (_isOnline.Value)
            OfflineModeTaxonomy.TrackReconnection();
    }

    private async Task Show()
    {
        _overlay = _dialogs.SpawnDialogWithData<OfflineModeOverlayViewModel>();
        if (_overlay is not { } overlay)
        {
            Log<OfflineModeManager>.Error("Offline Mode Overlay failed to be shown to the player");
            return;
        }
        await overlay.WhenLoadComplete;
        if (overlay.DidSpawn)
            GameEventBus.Instance.Dispatch(OfflineModeEvent.Instance);
    }
}

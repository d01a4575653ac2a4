namespace Lexaloo.Board;

/// <summary>Leads back from the board, by its arrow or the back key.</summary>
public sealed class GameboardControlsViewModel
    : ViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<RequestCloseGameboardEvent>,
        IEventSubscriber<GameboardUIStateChangedEvent>
{
    private EventHandle<RequestCloseGameboardEvent>? _requestClose;
    private EventHandle<GameboardUIStateChangedEvent>? _stateChange;

    /// <summary>He has tapped while his move was shown, and leaves after it.</summary>
    private bool _isLeaving;

    private GameboardViewModel? Gameboard => ParentViewModel as GameboardViewModel;

    public bool OnBackButton()
    {
        OnBackClicked();
        return true;
    }

    public void OnEvent(RequestCloseGameboardEvent eventData) => OnBackClicked();

    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (_isLeaving)
            OnBackClicked();
    }

    /// <summary>As far as the mode of the game allows it.</summary>
    public void OnBackClicked()
    {
        if (Gameboard?.SwapRack is { } swapRack)
        {
            swapRack.OnCloseClicked();
            return;
        }
        if (Gameboard is { IsAskedForSquare: true } asking)
        {
            if (asking.MayRefuseSquare)
                asking.ChooseSquare(null);
            return;
        }
        _isLeaving =
            Gameboard is { Simulation: { } simulation } board && !board.Mode.MayLeave(simulation, board.CurrentState);
        if (_isLeaving || ModelRoot.NavigationManager.IsNavigating.Value)
            return;
        GameboardTaxonomy.TrackBackButton();
        Gameboard?.CountTap(GameboardTap.Back);
        Gameboard?.Mode.OnBack();
        ModelRoot.DialogManager.CloseAllEligibleDialogs(animateOut: false);
        ModelRoot.NavigationManager.Back();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Unsubscribe(ref _requestClose);
        GameEventBus.Instance.Subscribe(this, ref _requestClose);
        GameEventBus.Instance.Unsubscribe(ref _stateChange);
        GameEventBus.Instance.Subscribe(this, ref _stateChange);
        _isLeaving = false;
        ModelRoot.BackButtonManager.BackButtonStack.HUDHandler = this;
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _requestClose);
        GameEventBus.Instance.Unsubscribe(ref _stateChange);
        // The next board may have taken its place.
        if (ModelRoot?.BackButtonManager.BackButtonStack is { } stack && stack.HUDHandler == this)
            stack.HUDHandler = null;
        base.OnDestroyed();
    }
}

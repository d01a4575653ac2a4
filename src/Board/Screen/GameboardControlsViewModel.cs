namespace Lexaloo.Board;

/// <summary>Leads back from the board, by its arrow or the back key.</summary>
public sealed class GameboardControlsViewModel
    : ViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<RequestCloseGameboardEvent>
{
    private EventHandle<RequestCloseGameboardEvent>? _requestClose;

    private GameboardViewModel? Gameboard => ParentViewModel as GameboardViewModel;

    public bool OnBackButton()
    {
        OnBackClicked();
        return true;
    }

    public void OnEvent(RequestCloseGameboardEvent eventData) => OnBackClicked();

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
        if (
            ModelRoot.NavigationManager.IsNavigating.Value
            || Gameboard is { Simulation: { } simulation } board && !board.Mode.MayLeave(simulation, board.CurrentState)
        )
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
        ModelRoot.BackButtonManager.BackButtonStack.HUDHandler = this;
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _requestClose);
        // The next board may have taken its place.
        if (ModelRoot?.BackButtonManager.BackButtonStack is { } stack && stack.HUDHandler == this)
            stack.HUDHandler = null;
        base.OnDestroyed();
    }
}

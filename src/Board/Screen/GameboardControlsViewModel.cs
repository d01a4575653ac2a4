namespace Lexaloo.Board;

/// <summary>Leads back from the board, by its arrow or the back key.</summary>
public sealed class GameboardControlsViewModel
    : ViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<RequestCloseGameboardEvent>,
        IEventSubscriber<GameboardUIStateChangedEvent>
{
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
        // A result that comes now is looked at first.
        _isLeaving &= Gameboard?.IsGameOver == false && eventData.NextState != GameboardUIState.OneWordEndOfGame;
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
        Events.Add<RequestCloseGameboardEvent>(this);
        Events.Add<GameboardUIStateChangedEvent>(this);
        _isLeaving = false;
        ModelRoot.BackButtonManager.BackButtonStack.HUDHandler = this;
    }

    protected override void OnDestroyed()
    {
        // The next board may have taken its place.
        if (ModelRoot?.BackButtonManager.BackButtonStack is { } stack && stack.HUDHandler == this)
            stack.HUDHandler = null;
        base.OnDestroyed();
    }
}

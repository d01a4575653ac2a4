namespace Lexaloo.Board;

/// <summary>Leads back from the board, by its arrow or the back key.</summary>
public sealed class GameboardControlsViewModel
    : ViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<RequestCloseGameboardEvent>
{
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
        if (Gameboard is { Simulation: { } simulation } board && !board.Mode.MayLeave(simulation, board.CurrentState))
        {
            board.DoAfterMove(OnBackClicked);
            return;
        }
        if (ModelRoot.NavigationManager.IsNavigating.Value)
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

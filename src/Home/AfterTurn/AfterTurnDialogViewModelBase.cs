using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>
/// The cards after a move. They go when one is taken, and those that came by themselves when there is nothing to wait for
/// any more.
/// </summary>
public abstract class AfterTurnDialogViewModelBase
    : DialogViewModelBase,
        IAfterTurnDialog,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<AfterTurnBannersChangedEvent>
{
    private Action? _whenCellPressed;

    public IReadOnlyList<AfterTurnBanner> Banners { get; private set; } = [];

    public bool HasBanners => Banners.Count > 0;

    public IReadOnlyList<AfterTurnCellModel> CellData { get; private set; } = [];

    /// <summary>The game that waits for the player stands before all else; none when there is no such game.</summary>
    public IEnumerable<AfterTurnCellModel> NextGame =>
        CellData.Take(1).Where(static cell => cell.CellType == AfterTurnCellType.YourMove);

    public bool HasNextGame => NextGame.Any();

    public IEnumerable<AfterTurnCellModel> OtherCells => CellData.Except(NextGame);

    /// <summary>The player has asked for it, and closes it himself, unless the game ends meanwhile.</summary>
    public bool StaysOpen { get; set; }

    /// <summary>The opponent has answered while it opened, or stayed open, and comes before all others.</summary>
    public bool IsPlayersTurn { get; private set; }

    /// <summary>Of the game on the board.</summary>
    public string OpponentName =>
        ModelRoot.GameboardManager.GameSimulation?.Game is GameModel game
            ? ModelRoot.GameUIManager.NameOpponent(game)
            : "";

    /// <summary>For whoever has to know that the player goes elsewhere.</summary>
    public void SetAfterTurnCellCtaPressCallback(Action action) => _whenCellPressed = action;

    public void HandleAfterTurnCellCtaPress()
    {
        _whenCellPressed?.Invoke();
        Close();
    }

    public void RemoveItem(AfterTurnCellModel cell)
    {
        ModelRoot.AfterTurnUIManager.RemoveCellData(cell);
        NotifyCellsChanged();
    }

    public override void WillClose() => AfterTurnTaxonomy.TrackDialogDismiss(Puzzle);

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (
            eventData.SimulationUpdateReason
            is not (SimulationUpdateReason.OpponentMadeMove or SimulationUpdateReason.GameOver)
        )
            return;
        if (!StaysOpen || eventData.SimulationUpdateReason == SimulationUpdateReason.GameOver)
        {
            Close();
            return;
        }
        IsPlayersTurn = eventData.Simulation.SimulationState == SimulationState.PlayersTurn && !IsPersonNext;
        NotifyPropertyChanged(nameof(IsPlayersTurn));
        foreach (var card in Object.Below<AfterTurnCardViewModel>())
            card.HandleTurnChanged();
    }

    public void OnEvent(GamesUpdatedEvent eventData)
    {
        if (ModelRoot.AfterTurnUIManager.ReplaceAnsweredReminders())
            NotifyCellsChanged();
    }

    public void OnEvent(AfterTurnBannersChangedEvent eventData)
    {
        Banners = FindBanners();
        NotifyPropertyChanged(nameof(Banners));
        NotifyPropertyChanged(nameof(HasBanners));
    }

    /// <summary>Somebody waits for the player, while only a program has answered.</summary>
    private bool IsPersonNext =>
        ModelRoot.GameboardManager.GameSimulation?.Game is GameModel { IsAgainstBot: true }
        && NextGame.Any(static cell => cell.Game is { IsAgainstBot: false });

    /// <summary>The crossword that the player has just solved.</summary>
    private static string? Puzzle =>
        ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Crosswords
            ? ModelRoot.CrosswordsManager.CurrentPuzzleId?.ToIdString()
            : null;

    /// <summary>In their order.</summary>
    protected abstract IReadOnlyList<AfterTurnBanner> FindBanners();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out IReadOnlyList<AfterTurnCellModel> cells, out bool staysOpen))
            return;
        (CellData, StaysOpen) = (cells, StaysOpen || staysOpen);
        IsPlayersTurn =
            ModelRoot.NavigationManager.IsOnGameboardRoute
            && ModelRoot.GameboardManager.GameSimulation is { IsLocalPlayersTurn: true }
            && !IsPersonNext;
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<GamesUpdatedEvent>(this);
        Events.Add<AfterTurnBannersChangedEvent>(this);
        NotifyPropertyChanged(nameof(IsPlayersTurn));
        NotifyCellsChanged();
        OnEvent(AfterTurnBannersChangedEvent.Instance);
        AfterTurnTaxonomy.TrackDialogView(Puzzle);
        ModelRoot.Find<SessionTrackingManager>()?.TrackAtuxSurfacing(cells);
    }

    private void NotifyCellsChanged()
    {
        NotifyPropertyChanged(nameof(NextGame));
        NotifyPropertyChanged(nameof(HasNextGame));
        NotifyPropertyChanged(nameof(OtherCells));
    }
}

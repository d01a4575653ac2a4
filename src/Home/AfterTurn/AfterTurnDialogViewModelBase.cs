using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>The cards after a move. They go when one is taken, and when it's the player's turn again.</summary>
public abstract class AfterTurnDialogViewModelBase : DialogViewModelBase, IEventSubscriber<SimulationChangedEvent>
{
    private Action? _whenCellPressed;

    public IReadOnlyList<AfterTurnCellModel> CellData { get; private set; } = [];

    /// <summary>For whoever has to know that the player goes elsewhere.</summary>
    public void SetAfterTurnCellCtaPressCallback(Action action) => _whenCellPressed = action;

    /// <summary>A card has led the player on.</summary>
    public void HandleAfterTurnCellCtaPress()
    {
        _whenCellPressed?.Invoke();
        Close();
    }

    public void RemoveItem(AfterTurnCellModel cell)
    {
        ModelRoot.AfterTurnUIManager.RemoveCellData(cell);
        NotifyPropertyChanged(nameof(CellData));
    }

    public override void WillClose() => AfterTurnTaxonomy.TrackDialogDismiss();

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.SimulationUpdateReason == SimulationUpdateReason.OpponentMadeMove)
            Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out IReadOnlyList<AfterTurnCellModel> cells))
            return;
        CellData = cells;
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
        NotifyPropertyChanged(nameof(CellData));
        AfterTurnTaxonomy.TrackDialogView();
        ModelRoot.Find<SessionTrackingManager>()?.TrackAtuxSurfacing(cells);
    }
}

/*
 * The button for ice reads its state, reasons and turn counts from the TileFreezeManager whenever
 * asked and keeps none of them, so TileFreezeUsedEvent only has to refresh the bindings. A tap
 * doesn't pay: it opens the selection on the parent board, and the payment comes with the
 * confirmed squares.
 */
namespace Lexaloo.Board;

/// <summary>Has the player choose squares to freeze.</summary>
public sealed class TileFreezeButtonViewModel : PowerupButtonBaseViewModel, IEventSubscriber<TileFreezeUsedEvent>
{
    /// <summary>On the button's board.</summary>
    [Set]
    public TileFreezeSelectionViewModel? Selection { get; set; }

    public override bool IsEnabled => Manager.State == TileFreezeState.Usable;

    /// <summary>
    /// NotNow shares the last text with Usable, for which the button is enabled anyway. Active ice
    /// has one text for two or more turns and another for the last.
    /// </summary>
    public override string UnavailableKey =>
        Manager.State switch
        {
            TileFreezeState.AlreadyActive => Manager.TurnsLeft > 1 ? "gb_tile_freeze_active" : "gb_tile_freeze_melts",
            TileFreezeState.MaxUsageReached => "gb_tile_freeze_used",
            TileFreezeState.OpponentIsDone => "gb_tile_freeze_late",
            _ => "gb_helper_not_your_turn",
        };

    public override IReadOnlyDictionary<string, object?> UnavailableReplacements =>
        new Dictionary<string, object?> { ["turns"] = Manager.TurnsLeft };

    public override IReadOnlyDictionary<string, object?> HintReplacements =>
        new Dictionary<string, object?>(base.HintReplacements) { ["turns"] = Manager.Turns };

    public override string TryKey => "gb_helper_try";

    protected override string FtueKey => Manager.Turns > 1 ? "tile_freeze_product_ftue" : base.FtueKey;

    protected override HelperUIManager UIManager => Manager;

    protected override PowerupType PowerupType => PowerupType.TileFreeze;

    private static TileFreezeManager Manager => ModelRoot.TileFreezeManager;

    public void OnEvent(TileFreezeUsedEvent eventData) => NotifyProperties();

    /// <summary>He pays once he has chosen.</summary>
    protected override void HandleTap()
    {
        // Opening it a second time would recall the tiles and count the activation again, so an
        // open selection or a payment under way stops the tap.
        if (
            !ModelRoot.PowerupManager.IsPayingFor(PowerupType)
            && !Selection!.IsOpen
            && ParentViewModel is GameboardViewModel board
        )
            Selection.Open(board);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Some ladders have no ice.
        Object.Active = Manager.Turns > 0;
        Events.Add<TileFreezeUsedEvent>(this);
    }
}

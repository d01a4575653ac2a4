using System.Numerics;

namespace Lexaloo.Board;

/// <summary>The player's rack: seven slots, and the tiles that are dealt to them when the screen has time for it.</summary>
public sealed class TileRackViewModel : ViewModelBase
{
    /// <summary>Its width is that of the seven slots.</summary>
    [Set, RequireField]
    public Box? RackTiles { get; set; }

    /// <summary>Takes a tile while the player holds it.</summary>
    [Set, RequireField]
    public Box? DraggedTile { get; set; }

    public GameboardState? GameboardState { get; private set; }

    public TileRackUIStateCoordinator? TileRackUIStateCoordinator { get; private set; }

    public float SlotWidth => RackTiles!.Area.Width / GameboardState.TileCount;

    /// <summary>Among the rack's tiles.</summary>
    public Vector2 GetSlotPosition(int index) => new(RackTiles!.Area.X + (index + 0.5f) * SlotWidth, 0);

    /// <summary>The nearest one; how high the point lies doesn't matter.</summary>
    public int GetSlotForWorldPosition(Vector3 position)
    {
        var place = (RackTiles!.ToLocal(position).X - RackTiles.Area.X) / SlotWidth;
        return (int)Math.Clamp(MathF.Floor(place), 0, GameboardState.TileCount - 1);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState, TileRackUIStateCoordinator>(data, out var state, out var coordinator))
            return;
        base.InitializeInternal(parent, data);
        Unwatch();
        (GameboardState, TileRackUIStateCoordinator) = (state, coordinator);
        NotifyPropertyChanged(nameof(GameboardState));
        NotifyPropertyChanged(nameof(TileRackUIStateCoordinator));
        coordinator.CanReload.IsEnabledObservable.Changed += CheckAndReloadTileRack;
        // The tiles are dealt as soon as nothing is in the way.
        coordinator.CanReload.Enable(ReloadDisabler.RackClean);
    }

    protected override void OnDestroyed()
    {
        Unwatch();
        base.OnDestroyed();
    }

    private void Unwatch() =>
        TileRackUIStateCoordinator?.CanReload.IsEnabledObservable.Changed -= CheckAndReloadTileRack;

    private void CheckAndReloadTileRack(object? sender, EventArgs? e)
    {
        if (!TileRackUIStateCoordinator!.CanReload.IsEnabled())
            return;
        TileRackUIStateCoordinator.CanReload.Disable(ReloadDisabler.RackClean);
        // The first rack may show a word.
        var isFirst = !TileRackUIStateCoordinator.InitialLoadComplete.Value;
        var word = GameboardState!.GameboardNavigationRouteParameters.StartingTileRackWord;
        GameboardState.ReloadRackSorted(isFirst ? word : null);
    }
}

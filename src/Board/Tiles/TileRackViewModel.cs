using System.Numerics;
using Lexaloo.Common.Scenes;

namespace Lexaloo.Board;

/// <summary>The player's rack: seven slots, and the tiles that are dealt to them when the screen has time for it.</summary>
public sealed class TileRackViewModel : ViewModelBase, IEventSubscriber<GameBoardTilesRecalledEvent>
{
    private const float ClosedAlpha = 0.5f;
    private const float FadeSeconds = 0.1f;

    /// <summary>Until the tiles that have come back lie in their places.</summary>
    private const float RestSeconds = 0.6f;

    private bool _isResting;

    /// <summary>Its width is that of the seven slots.</summary>
    [Set, RequireField]
    public Box? RackTiles { get; set; }

    /// <summary>Takes a tile while the player holds it.</summary>
    [Set, RequireField]
    public Box? DraggedTile { get; set; }

    /// <summary>The player may take tiles. Else he sees that he can't.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            ShowOpen();
        }
    } = true;

    public bool IsTouchable => IsOpen && !_isResting;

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

    /// <summary>Whoever goes on laying a word whose first letters have just come back would play the rest of it.</summary>
    public void OnEvent(GameBoardTilesRecalledEvent eventData)
    {
        if (eventData.IsLocalPlayerAction)
            return;
        _isResting = true;
        ShowOpen();
        Tweens.Call(RestSeconds, EndRest).On(this);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState, TileRackUIStateCoordinator>(data, out var state, out var coordinator))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<GameBoardTilesRecalledEvent>(this);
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

    private void EndRest()
    {
        _isResting = false;
        ShowOpen();
    }

    private void ShowOpen()
    {
        var group = Object.GetOrAddComponent<Group>();
        group.BlocksTouches = IsTouchable;
        group.FadeTo(IsTouchable ? 1 : ClosedAlpha, FadeSeconds).On(this);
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

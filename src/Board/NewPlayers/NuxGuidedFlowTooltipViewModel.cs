using System.Collections;
using System.Numerics;
using Lexaloo.Common.Scenes;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The hints of the first games, each beside what it is about.</summary>
public sealed class NuxGuidedFlowTooltipViewModel
    : BoardPartViewModel,
        IEventSubscriber<NuxTooltipEvent>,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<TileDragChangedEvent>
{
    private const float DragSeconds = 0.5f;

    /// <summary>Who taps his letters one after the other pauses when nothing comes of it.</summary>
    private const float SecondsAfterTap = 1.5f;

    // So much room the hint at a square needs above or below it.
    private const float BonusHintHeight = 170;

    // The hint may lie over the scores.
    private const float RoomAboveBoard = 50;

    private DialogController? _hand;
    private bool _isTileInHand;
    private double _lastTouch = double.NegativeInfinity;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    /// <summary>From which the hand begins.</summary>
    [Set, RequireField]
    public TileViewModel? TileTwo { get; set; }

    /// <summary>Can be used while the hints are about it.</summary>
    [Set, RequireField]
    public Placement? Rack { get; set; }

    /// <summary>To which it goes.</summary>
    [Set, RequireField]
    public Placement? CentreSquare { get; set; }

    /// <summary>Is laid on a square that counts more.</summary>
    [Set, RequireField]
    public Box? BonusSquare { get; set; }

    /// <summary>Hangs on that square.</summary>
    [Set, RequireField]
    public UITooltipBinder? BonusHint { get; set; }

    public TooltipData SpellAWord { get; private set; } = TooltipData.Hide;

    public TooltipData FirstOnCenter { get; private set; } = TooltipData.Hide;

    public TooltipData BonusTiles { get; private set; } = TooltipData.Hide;

    public TooltipData LetterTile { get; private set; } = TooltipData.Hide;

    public TooltipData WhileWaiting { get; private set; } = TooltipData.Hide;

    public TooltipData TileStyles { get; private set; } = TooltipData.Hide;

    public bool IsStarLit { get; private set; }

    /// <summary>He may have taken it back, and the first tile of a clue is none yet.</summary>
    private bool HasLaidWord => Gameboard is { IsMoveStaged: true, GameboardState.IsOnlyFirstTileLaid: false };

    public void OnEvent(NuxTooltipEvent eventData)
    {
        if (ModelRoot.Find<ActiveTooltipManager>()?.HasSceneAnActiveTooltip() == true)
            return;
        eventData.IsShown = eventData.TooltipKey switch
        {
            NuxUIManager.SpellAWord => !HasLaidWord && StartRoutine(Teach()) is not null,
            NuxUIManager.BonusTiles => HasLaidWord
                && PlaceBonusHint()
                && Show(BonusTiles = TooltipData.Show(), nameof(BonusTiles)),
            NuxUIManager.LetterTile => HasLaidWord && Show(LetterTile = TooltipData.Show(), nameof(LetterTile)),
            NuxUIManager.WhileWaiting => Show(WhileWaiting = TooltipData.Show(), nameof(WhileWaiting)),
            NuxUIManager.TileStyles => Gameboard is { MaySeeTileStyles: true }
                && Show(TileStyles = TooltipData.Show(), nameof(TileStyles)),
            _ => eventData.IsShown,
        };
    }

    /// <summary>Nobody reads with a tile in his hand.</summary>
    public void OnEvent(TileDragChangedEvent eventData)
    {
        (_isTileInHand, _lastTouch) = (eventData.DragState, Clock.Now);
        if (!_isTileInHand)
            return;
        Show(SpellAWord = TooltipData.Hide, nameof(SpellAWord));
        Show(FirstOnCenter = TooltipData.Hide, nameof(FirstOnCenter));
    }

    /// <summary>Nobody waits any more when it is the player's turn again.</summary>
    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != Simulation || !Simulation.IsLocalPlayersTurn)
            return;
        WhileWaiting = TooltipData.Hide;
        NotifyPropertyChanged(nameof(WhileWaiting));
    }

    public void OnSpellAWordTooltipClosed(SceneObject hint) => StartRoutine(ShowWay());

    /// <summary>
    /// Where the tiles go, unless the player finds that out by himself. It comes back for who only taps on his next letter.
    /// </summary>
    private IEnumerator ShowWay()
    {
        while (true)
        {
            yield return Wait.Until(() =>
                !_isTileInHand
                && Clock.Now - _lastTouch >= SecondsAfterTap
                && Gameboard is { IsSwapping: false }
                && !ModelRoot.DialogManager.IsShowingOverlayDialog.Value
            );
            // In a game that somebody else has begun, a word covers the star.
            if (
                HasLaidWord
                || Simulation is not { IsLocalPlayersTurn: true }
                || !Board!.IsCoordEmpty(Board.GetCoordForWorldPosition(CentreSquare!.Position))
            )
                yield break;
            ShowHand();
            var begin = Clock.Now;
            yield return Wait.Until(() => HasLaidWord || _lastTouch > begin);
            Show(FirstOnCenter = TooltipData.Hide, nameof(FirstOnCenter));
        }
    }

    private void ShowHand()
    {
        LightStar(true);
        Rack!.Object.GetOrAddComponent<ComponentHighlight>().CreateHighlight();
        FirstOnCenter = TooltipData.Show();
        NotifyPropertyChanged(nameof(FirstOnCenter));
        if (Object.Above<Canvas>()?.Root.Camera is { } camera)
            _hand = ModelRoot.DialogManager.SpawnDialogWithData<TooltipDialogHelpingHandViewModel>(
                TooltipDialogHelpingHandViewModel.HandAnimation.TapAndDrag,
                () => camera.ToScreen(TileTwo!.Place.Position),
                () => camera.ToScreen(CentreSquare!.Position),
                DragSeconds,
                true,
                0f,
                TileTwo!.Letter
            );
    }

    public void OnFirstOnCenterTooltipClosed(SceneObject hint)
    {
        LightStar(false);
        Rack!.Object.Get<ComponentHighlight>()?.Destroy();
        _hand?.Close();
    }

    public void ShowBonusTileDialog()
    {
        BonusTiles = TooltipData.Hide;
        NotifyPropertyChanged(nameof(BonusTiles));
        ModelRoot.DialogManager.SpawnDialogWithData<NuxBonusTileViewModel>(this, []);
    }

    /// <summary>Who plays his word looks at what it brings.</summary>
    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        if (change.NextState == GameboardUIState.Idle)
            return;
        Show(BonusTiles = TooltipData.Hide, nameof(BonusTiles));
        Show(LetterTile = TooltipData.Hide, nameof(LetterTile));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<NuxTooltipEvent>(this);
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<TileDragChangedEvent>(this);
    }

    protected override void OnDestroyed()
    {
        if (ModelRoot is not null)
            _hand?.Close();
        base.OnDestroyed();
    }

    /// <summary>
    /// The tiles are the player's once all lie on his rack, and who waits for the other's first word needs them only when he
    /// has seen that. Who has taken one by then has found them.
    /// </summary>
    private IEnumerator Teach()
    {
        var rack = Rack!.Object.Get<TileRackViewModel>()!;
        yield return Wait.Until(() =>
            Simulation is { IsLocalPlayersTurn: true }
            && Gameboard is { CurrentState: GameboardUIState.Idle }
            && rack.TileRackUIStateCoordinator is { InitialLoadComplete.Value: true } state
            && state.TileRackStable.IsEnabled()
        );
        if (double.IsNegativeInfinity(_lastTouch))
            Show(SpellAWord = TooltipData.Show(), nameof(SpellAWord));
        else
            StartRoutine(ShowWay());
    }

    private bool Show(TooltipData hint, string property)
    {
        NotifyPropertyChanged(property);
        return hint.TooltipAction == TooltipAction.Show;
    }

    /// <summary>At a square in sight that counts more, where the hint covers neither the laid word nor the rack.</summary>
    /// <returns>None when there is no such square.</returns>
    private bool PlaceBonusHint()
    {
        // After a move the board goes back to its whole size.
        Board!.EndZoom();
        var frame = BonusSquare!.Object.Parent!.Box!;
        var word = (ModelRoot.GameboardManager.GameboardState?.GetStagedMove() ?? [])
            .SelectMany(piece => ColumnThrough(piece.Coord))
            .Select(coord => PlaceOf(coord).Y)
            .DefaultIfEmpty(frame.Area.Center.Y)
            .ToArray();
        var rack = frame.ToLocal(Rack!.Object.Box!.ToWorld(new Vector3(0, Rack.Object.Box.Area.Top, 0))).Y;
        var square = Vector2.Distance(PlaceOf(new Coord(0, 0)), PlaceOf(new Coord(1, 0)));
        var found = (
            from y in Enumerable.Range(0, Board.SimulationHeight)
            from x in Enumerable.Range(0, Board.SimulationWidth)
            let coord = new Coord(x, y)
            where Board.IsCoordEmpty(coord) && IsBonus(Board.Simulation!.GetBonusTileTypeAtCoord(coord))
            let place = PlaceOf(coord)
            where frame.Area.Contains(place)
            let isAbove = place.Y > word.Max() + square / 2
                && place.Y + BonusHintHeight < frame.Area.Top + RoomAboveBoard
            let isBelow = place.Y < word.Min() - square / 2 && place.Y - BonusHintHeight > rack
            where isAbove || isBelow
            orderby Vector2.DistanceSquared(place, frame.Area.Center)
            select (Place: place, isAbove)
        ).ToList();
        if (found is not [var nearest, ..])
            return false;
        BonusHint!.VerticalPosition = nearest.isAbove ? TooltipVerticalPosition.Above : TooltipVerticalPosition.Below;
        // By its anchors it stays there, also in a window that gets another size.
        var center = (nearest.Place - frame.Area.Corner) / frame.Area.Size;
        var half = (BonusSquare.AnchorMax - BonusSquare.AnchorMin) / 2;
        (BonusSquare.AnchorMin, BonusSquare.AnchorMax) = (center - half, center + half);
        return true;

        Vector2 PlaceOf(Coord coord) => frame.ToLocal(Board.GetWorldPositionForCoord(coord)).AsVector2();

        // A single tile may end a long word.
        IEnumerable<Coord> ColumnThrough(Coord coord)
        {
            foreach (var step in new[] { -1, 1 })
            {
                for (
                    var at = coord;
                    Board.IsCoordValid(at) && !Board.IsCoordEmpty(at);
                    at = at with { Y = at.Y + step }
                )
                    yield return at;
            }
        }
    }

    private static bool IsBonus(BoardBonusTileType type) =>
        type is >= BoardBonusTileType.BoardBonusDL and <= BoardBonusTileType.BoardBonus5W;

    private void LightStar(bool isLit)
    {
        IsStarLit = isLit;
        NotifyPropertyChanged(nameof(IsStarLit));
    }
}

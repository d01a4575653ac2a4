using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The hints of the first game, each beside what it is about.</summary>
public sealed class NuxGuidedFlowTooltipViewModel
    : ViewModelBase,
        IEventSubscriber<NuxTooltipEvent>,
        IEventSubscriber<SimulationChangedEvent>
{
    private const float DragSeconds = 0.5f;

    private readonly EventSubscriptions _events = new();
    private DialogController? _hand;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    /// <summary>From which the hand begins.</summary>
    [Set, RequireField]
    public TileViewModel? TileTwo { get; set; }

    /// <summary>To which it goes.</summary>
    [Set, RequireField]
    public Placement? CentreSquare { get; set; }

    /// <summary>Is laid on a square that counts more.</summary>
    [Set, RequireField]
    public Placement? BonusSquare { get; set; }

    /// <summary>Hangs on that square.</summary>
    [Set, RequireField]
    public UITooltipBinder? BonusHint { get; set; }

    public TooltipData SpellAWord { get; private set; } = TooltipData.Hide;

    public TooltipData FirstOnCenter { get; private set; } = TooltipData.Hide;

    public TooltipData BonusTiles { get; private set; } = TooltipData.Hide;

    public TooltipData LetterTile { get; private set; } = TooltipData.Hide;

    public TooltipData WhileWaiting { get; private set; } = TooltipData.Hide;

    public bool IsStarLit { get; private set; }

    public void OnEvent(NuxTooltipEvent eventData)
    {
        switch (eventData.TooltipKey)
        {
            case NuxUIManager.SpellAWord:
                SpellAWord = TooltipData.Show;
                NotifyPropertyChanged(nameof(SpellAWord));
                break;
            case NuxUIManager.BonusTiles:
                PlaceBonusHint();
                BonusTiles = TooltipData.Show;
                NotifyPropertyChanged(nameof(BonusTiles));
                break;
            case NuxUIManager.LetterTile:
                LetterTile = TooltipData.Show;
                NotifyPropertyChanged(nameof(LetterTile));
                break;
            case NuxUIManager.WhileWaiting:
                WhileWaiting = TooltipData.Show;
                NotifyPropertyChanged(nameof(WhileWaiting));
                break;
        }
    }

    /// <summary>Nobody waits any more when it is the player's turn again.</summary>
    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (!eventData.Simulation.IsLocalPlayersTurn)
            return;
        WhileWaiting = TooltipData.Hide;
        NotifyPropertyChanged(nameof(WhileWaiting));
    }

    public void OnSpellAWordTooltipClosed(SceneObject hint)
    {
        LightStar(true);
        FirstOnCenter = TooltipData.Show;
        NotifyPropertyChanged(nameof(FirstOnCenter));
        if (Object.Above<Canvas>()?.Root.Camera is { } camera)
            _hand = ModelRoot.DialogManager.SpawnDialogWithData<TooltipDialogHelpingHandViewModel>(
                TooltipDialogHelpingHandViewModel.HandAnimation.TapAndDrag,
                () => camera.ToScreen(TileTwo!.Place.Position),
                () => camera.ToScreen(CentreSquare!.Position),
                DragSeconds,
                true,
                0f
            );
    }

    public void OnFirstOnCenterTooltipClosed(SceneObject hint)
    {
        LightStar(false);
        _hand?.Close();
    }

    public void ShowBonusTileDialog()
    {
        BonusTiles = TooltipData.Hide;
        NotifyPropertyChanged(nameof(BonusTiles));
        ModelRoot.DialogManager.SpawnDialogWithData<NuxBonusTileViewModel>(this, []);
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _events.Add<NuxTooltipEvent>(this);
        _events.Add<SimulationChangedEvent>(this);
    }

    protected override void OnDestroyed()
    {
        _events.End();
        if (ModelRoot is not null)
            _hand?.Close();
        base.OnDestroyed();
    }

    /// <summary>
    /// At the square that counts more nearest to the middle, on the side of the laid word that leaves the hint room beyond
    /// the square: a word that reaches above the middle row has it below.
    /// </summary>
    private void PlaceBonusHint()
    {
        var middle = CentreSquare!.Position;
        var rows = (ModelRoot.GameboardManager.GameboardState?.GetStagedMove() ?? [])
            .Select(static piece => piece.Y)
            .DefaultIfEmpty(Board!.SimulationHeight)
            .ToArray();
        var isBelow = rows.Min() < Board.SimulationHeight / 2;
        BonusHint!.VerticalPosition = isBelow ? TooltipVerticalPosition.Below : TooltipVerticalPosition.Above;
        BonusSquare!.Position = (
            from y in Enumerable.Range(0, Board.SimulationHeight)
            from x in Enumerable.Range(0, Board.SimulationWidth)
            let coord = new Coord(x, y)
            where Board.IsCoordEmpty(coord) && IsBonus(Board.Simulation!.GetBonusTileTypeAtCoord(coord))
            let place = Board.GetWorldPositionForCoord(coord)
            orderby isBelow ? y <= rows.Max() : y >= rows.Min(), Vector3.DistanceSquared(place, middle)
            select place
        ).FirstOrDefault(middle);
    }

    private static bool IsBonus(BoardBonusTileType type) =>
        type is >= BoardBonusTileType.BoardBonusDL and <= BoardBonusTileType.BoardBonus5W;

    private void LightStar(bool isLit)
    {
        IsStarLit = isLit;
        NotifyPropertyChanged(nameof(IsStarLit));
    }
}

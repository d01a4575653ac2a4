/*
 * Draws what HindSightManager decides: an event with a move lays its tiles, one without only
 * clears them. Each event ends the running animation and builds one new Sequence, in which the old
 * tiles fade and are destroyed before the new letters grow. A tap on the blocker changes nothing
 * here directly; it calls the manager's Hide, whose event comes back to OnEvent.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>
/// Lays a better word over the darkened board, letter by letter. The one before goes first. A tap takes it away.
/// </summary>
public sealed class HindSightViewModel : ViewModelBase, IEventSubscriber<HindSightActivatedEvent>
{
    private const float DelayBetweenTiles = 0.03f;
    private const float TileSeconds = 0.1f;

    private readonly List<HindSightTileViewModel> _tiles = [];
    private Sequence? _animation;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    [Set, RequireField]
    public SceneObject? HindSightTile { get; set; }

    /// <summary>Its origin is the lower left corner of the squares.</summary>
    [Set, RequireField]
    public SceneObject? HindSightTilesParent { get; set; }

    public bool IsHindSightActive { get; private set; }

    public void OnInputBlockerClicked() => ModelRoot.HindSightManager.Hide();

    public void OnEvent(HindSightActivatedEvent eventData)
    {
        // Jumps to the end instead of just stopping, because the callback in the old sequence is
        // what destroys the tiles that have already left _tiles.
        _animation?.Kill(complete: true);
        HindSightTileViewModel[] before = [.. _tiles];
        _tiles.Clear();
        IsHindSightActive = eventData.HindSightMove is not null;
        NotifyPropertyChanged(nameof(IsHindSightActive));
        _animation = new Sequence();
        foreach (var (i, tile) in before.Index())
            _animation.Insert(IsHindSightActive ? i * DelayBetweenTiles : 0, tile.Canvas!.FadeTo(0, TileSeconds));
        // The length of the fades so far, and so the start of the new word. Five old tiles make 4
        // * 0.03 + 0.1 = 0.22 seconds when a word follows, and 0.1 when none does, as they then
        // fade together. Without old tiles it is 0.
        var begin = _animation.Duration();
        _animation.CallAt(begin, () => Destroy(before));
        if (eventData.HindSightMove is not { } move)
            return;
        Board!.ZoomOut(force: false);
        // The padded row and column are one higher than the board's own. A word to the right from
        // PaddedCol 5 and PaddedRow 8 covers (4, 7), (5, 7) and so on.
        var (first, step) = (new Coord(move.PaddedCol - 1, move.PaddedRow - 1), move.Down ? Coord.Down : Coord.Right);
        Coord[] squares = [.. move.Word.Select((_, i) => new Coord(first.X + i * step.X, first.Y + i * step.Y))];
        foreach (var (i, square) in squares.Index())
            Add(move, i, square, begin + i * DelayBetweenTiles);
        // Has to follow the loop, since it takes the last tile that Add has put into _tiles.
        HangScore(squares);
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<HindSightActivatedEvent>(this);
        Initialize();
    }

    protected override void OnDestroyed()
    {
        _animation?.Kill();
        base.OnDestroyed();
    }

    private static void Destroy(HindSightTileViewModel[] tiles)
    {
        foreach (var tile in tiles)
            tile.Object.Destroy();
    }

    /// <summary>Beside the last letter, wherever the word lies.</summary>
    private void HangScore(Coord[] squares)
    {
        var last = _tiles[^1];
        var scale = Board!.GetScaleOf(last.Box!);
        // Its place in the tile is known only while that has its size.
        last.Place.LocalScale = scale;
        Board.LettersAbove = squares;
        Board.HangOnSquare(last.MoveScoreContainer!.Object.Box!, squares[^1], scale.X, ScoreWidgetViewModel.Places);
        Board.LettersAbove = [];
        // Back to nothing, from where the animation that Add has queued lets the tile grow.
        last.Place.LocalScale = default;
    }

    private void Add(PossibleMove move, int index, Coord square, float time)
    {
        // Null when the move lays no tile on this square. The letter is then taken from the board
        // and marked as an existing one.
        var own = move.TileMoves.FirstOrDefault(piece => piece.Coord == square);
        var tile = HindSightTile!.Clone(HindSightTilesParent);
        tile.Place.LocalPosition = new(Board!.GetLocalPositionForCoord(square), 0);
        tile.Place.LocalScale = default;
        var model = tile.Get<HindSightTileViewModel>()!;
        _tiles.Add(model);
        // The order must match what HindSightTileViewModel validates: move, index, tile, existing
        // or not.
        model.Initialize(this, [move, index, own?.Tile ?? Board.Simulation!.GetTileOnBoard(square), own is null]);
        model.MoveScoreContainer!.LocalScale = default;
        // A letter due at 0.40 seconds grows until 0.50, has its particles at 0.45, and its score
        // container grows from 0.50 to 0.60.
        _animation!
            .Insert(time, tile.Place.ScaleTo(Board.GetScaleOf(tile.Box!), TileSeconds).Ease(Ease.OutBack))
            .CallAt(time + TileSeconds / 2, model.ParticleVfx!.Play)
            .Insert(time + TileSeconds, model.MoveScoreContainer.ScaleTo(1, TileSeconds).Ease(Ease.OutBack));
    }
}

/*
 * Plays the last move of a game on the board as a coroutine. Animate sorts the laid pieces, takes
 * a tile for each from a pool or clones one, and lets the opponent's tiles fly in from the profile
 * before they meld. The player's own tiles skip the flight and lie on their squares at once. Under
 * the pulsing tiles MeldedTiles already shows the move, so that fading them out uncovers it. Fly
 * and Meld only build sequences, timed in steps of SecsPerTile, and Animate waits for each in
 * turn. Its finally block shows the moves again and returns the tiles to the pool.
 */
using System.Collections;
using System.Numerics;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>
/// Lets a played word grow into the board: its tiles pulse one after the other and melt away over those that lie there. The
/// opponent's tiles come flying first.
/// </summary>
public sealed class TileMeldAnimationController : WidgetBase
{
    // Counted in steps, each as long as a tile takes.
    private const float FlightSteps = 8;
    /// <summary>
    /// Less than FlightSteps, so flights overlap: tile 0 lands at step 8, when tiles 1 and 2 have
    /// already left at steps 3 and 6.
    /// </summary>
    private const float StepsBetweenFlights = 3;
    private const float RiseSteps = 1;
    private const float PulseSteps = 0.6f;
    /// <summary>
    /// Counted from the tile's own start. Its pulse takes two times 0.6 steps and ends at 1.2, so
    /// it rests for 0.6 steps before it fades.
    /// </summary>
    private const float MeltDelay = 1.8f;
    private const float MeltSteps = 1;
    private const float ZoomSeconds = 0.21f;

    private const float RiseHeight = 6;

    /// <summary>
    /// Tiles of earlier moves, switched off. They keep the parent, scale and alpha of their last
    /// use, so whoever takes one has to set these anew.
    /// </summary>
    private readonly Stack<SceneObject> _freeTiles = [];

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    [Set, RequireField]
    public MeldedTilesController? MeldedTiles { get; set; }

    /// <summary>Where the opponent's tiles come from.</summary>
    [Set, RequireField]
    public Placement? OpponentsProfile { get; set; }

    /// <summary>Holds tiles in flight, over everything else.</summary>
    [Set, RequireField]
    public SceneObject? TileDropGroup { get; set; }

    /// <summary>
    /// Its clones need a MeldTileViewModel, a Group and a Box, because the steps below read these
    /// without a check.
    /// </summary>
    [Set, RequireField]
    public SceneObject? TileTemplate { get; set; }

    /// <summary>A bar of light that runs along the word.</summary>
    [Set]
    public SceneObject? Highlight { get; set; }

    /// <summary>
    /// Must be above zero, because InSteps divides by it. At 0.1 one step lasts a tenth of a
    /// second.
    /// </summary>
    [Set]
    public float SecsPerTile { get; set; } = 0.1f;

    /// <summary>Shows the opponent's last move only when its tiles come.</summary>
    public void CheckAndHideLastMoveTiles(GameSimulation simulation)
    {
        if (MoveUtils.HasUnSeenOpponentMove(simulation))
            HideLastMove(simulation);
    }

    public void HideMovesAfter(int moveNumber) => MeldedTiles!.ShowThroughMove(moveNumber);

    public IEnumerator Animate(GameSimulation simulation, bool isOpponent, bool wasZoomedIn)
    {
        // A turn without laid pieces has nothing to show, and the code below relies on at least
        // one piece.
        if (simulation.LastMoveHistory is not { PieceMoves: { Count: > 0 } played })
            yield break;
        // The word lies in one row or column, so the sum of the coordinates gives the order of
        // reading. The arrays pieces and tiles share their indices from here on.
        var pieces = played.OrderBy(static piece => piece.Coord.Manhattan()).ToArray();
        var tiles = Array.ConvertAll(pieces, piece => MakeTile(piece, simulation, isOpponent));
        try
        {
            if (isOpponent)
            {
                // The squares have to look empty until the tiles have landed and melt.
                HideLastMove(simulation);
                // Fly reads the places of the squares as soon as it is called, so the board must
                // have come to rest by then.
                if (wasZoomedIn)
                    yield return Wait.Seconds(ZoomSeconds);
                yield return Fly(tiles, pieces);
            }
            // Comes before the meld, because the tiles fade over the finished move. Later, they
            // would uncover empty squares.
            MeldedTiles!.ShowThroughMove(MeldedTileGraphic.ShowAllMoves);
            yield return Meld(tiles, pieces);
        }
        finally
        {
            // Nobody sees it when the screen goes meanwhile, and the next board begins anew.
            if (MeldedTiles!.Object.IsActive)
                MeldedTiles.ShowThroughMove(MeldedTileGraphic.ShowAllMoves);
            // A tile may have been destroyed with its parent meanwhile, and such a one must not
            // get into the pool.
            foreach (var tile in tiles.Where(static tile => tile.IsAlive()))
            {
                tile.Active = false;
                _freeTiles.Push(tile);
            }
        }
    }

    /// <summary>
    /// With a last turn index of 7 the limit is 6, so the newest move stays out of sight.
    /// </summary>
    private void HideLastMove(GameSimulation simulation) => HideMovesAfter(simulation.LastPlayedTurnIndex - 1);

    private SceneObject MakeTile(TileMove piece, GameSimulation simulation, bool isOpponent)
    {
        // Clones only when the pool is empty, so there are never more tiles than were needed at
        // once.
        var tile = _freeTiles.TryPop(out var free) ? free : TileTemplate!.Clone(TileDropGroup);
        tile.Active = true;
        var letter = tile.Get<MeldTileViewModel>()!;
        letter.Initialize(
            simulation.LocLanguage.GetLetterByIndex(piece.Tile.LetterIndex)?.Text ?? "",
            piece.Tile.Score
        );
        letter.SetCustomTileset(
            ModelRoot?.Find<CustomTilesManager>()?.GetShownStyle(simulation.Game as GameModel, !isOpponent),
            isLocalPlayer: !isOpponent
        );
        // A tile from the pool has faded to 0 in its last meld, so the player's own needs its 1
        // back. The opponent's stays unseen until its flight begins.
        tile.Get<Group>()!.Alpha = isOpponent ? 0 : 1;
        if (!isOpponent)
            LieOn(tile, piece);
        return tile;
    }

    private void LieOn(SceneObject tile, TileMove piece)
    {
        // The parent comes first, since position and scale are local to the board's tiles.
        tile.MoveTo(Board!.Tiles!.Object);
        tile.Place.LocalPosition = new(Board.GetLocalPositionForCoord(piece.Coord), 0);
        tile.Place.LocalScale = Board.GetScaleOf(tile.Box!);
    }

    private Sequence Fly(SceneObject[] tiles, TileMove[] pieces)
    {
        var flights = InSteps();
        for (var i = 0; i < tiles.Length; i++)
        {
            var (tile, piece) = (tiles[i], pieces[i]);
            // A used tile still hangs below the board's tiles. It has to change its parent before
            // the local values are read and set.
            tile.MoveTo(TileDropGroup);
            var place = tile.Place;
            place.Position = OpponentsProfile!.Position;
            place.LocalScale = Vector3.One;
            var target = TileDropGroup!.Place.ToLocal(Board!.GetWorldPositionForCoord(piece.Coord));
            // In flight the tile isn't a child of the board, so the zoom of the board has to be
            // multiplied in.
            var scale = Board.GetScaleOf(tile.Box!) * Board.BoardContainer.LocalScale.X;
            var start = i * StepsBetweenFlights;
            var top = place.LocalPosition.Y + RiseHeight;
            // X takes all 8 steps, while Y rises for 1 and falls for 7, so both arrive together.
            // Then the tile is squashed for a step and springs back for another. The second tile
            // starts at step 3, lands at 11 and is at rest at 13.
            flights
                .Insert(start, tile.Get<Group>()!.FadeTo(1, RiseSteps))
                .Insert(start, place.LocalMoveTo(Axis.X, target.X, FlightSteps))
                .Insert(start, place.LocalMoveTo(Axis.Y, top, RiseSteps).Ease(Ease.OutCubic))
                .Insert(
                    start + RiseSteps,
                    place.LocalMoveTo(Axis.Y, target.Y, FlightSteps - RiseSteps).Ease(Ease.InCubic)
                )
                .Insert(start + FlightSteps / 2, place.ScaleTo(scale, FlightSteps / 2).Ease(Ease.InQuad))
                .Insert(start + FlightSteps, place.ScaleTo(scale * new Vector3(1.3f, 0.75f, 1), 1).Ease(Ease.OutCubic))
                .Insert(start + FlightSteps + 1, place.ScaleTo(scale, 1).Ease(Ease.InCubic));
        }
        return flights;
    }

    private Sequence Meld(SceneObject[] tiles, TileMove[] pieces)
    {
        var meld = InSteps();
        var start = pieces[0].Coord;
        for (var i = 0; i < tiles.Length; i++)
        {
            LieOn(tiles[i], pieces[i]);
            var place = tiles[i].Place;
            // Counts squares and not tiles, so the wave also takes its time over letters that lay
            // there before. Tiles in columns 3, 4 and 6 start at steps 0, 1 and 3.
            var (scale, at) = (place.LocalScale, (pieces[i].Coord - start).Manhattan());
            meld.CallAt(at, tiles[i].Get<MeldTileViewModel>()!.PrepareForMeld)
                .Insert(at, place.ScaleTo(scale * 0.7f, PulseSteps))
                .Insert(at + PulseSteps, place.ScaleTo(scale, PulseSteps).Ease(Ease.InQuad))
                .Insert(at + MeltDelay, tiles[i].Get<Group>()!.FadeTo(0, MeltSteps));
        }
        ShowLight(meld, pieces);
        // The name carries the number of tiles laid, not the length of the word: three tiles ask
        // for "meld3".
        ModelRoot?.Find<ISoundSystem>()?.OnAudioEvent($"meld{pieces.Length}");
        return meld;
    }

    private void ShowLight(Sequence meld, TileMove[] pieces)
    {
        if (Highlight?.Get<Graphic>() is not { } light)
            return;
        var (start, end) = (pieces[0].Coord, pieces[^1].Coord);
        // A single tile has the same start and end and counts as a word that runs down.
        var step = start.X == end.X ? Coord.Down : Coord.Right;
        // One more than the distance, because the light starts a square before the word. From
        // column 3 to 7 it runs from 2 to 7 in 5 steps, one square each. For a single tile the
        // fades take half a step each and just fit.
        var steps = (end - start).Manhattan() + 1;
        Highlight.Active = true;
        Highlight.Order = int.MaxValue;
        Highlight.Place.LocalEuler = new(0, 0, step.X == 0 ? 0 : 90);
        Highlight.Place.LocalPosition = new(Board!.GetLocalPositionForCoord(start - step), 0);
        light.Color = light.Color.WithAlpha(0f);
        meld.Insert(0, light.FadeTo(0.8f, 0.5f))
            .Insert(
                0,
                Highlight.Place.LocalMoveTo(new(Board.GetLocalPositionForCoord(end), 0), steps).Ease(Ease.Linear)
            )
            .Insert(steps - 0.5f, light.FadeTo(0, 0.5f))
            .CallAt(steps, () => Highlight.Active = false);
    }

    /// <summary>
    /// Turns steps into seconds: with 0.1 seconds per tile the sequence runs 10 times as fast, and
    /// a position of 8 comes after 0.8 seconds.
    /// </summary>
    private Sequence InSteps() => new() { TimeScale = 1 / SecsPerTile };
}

/*
 * Draws a game's played tiles with one graphic for the local player and one for the opponent, lays
 * letter labels over them and frames words. AttachGameboardState has to come first:
 * HandleSimulationChanged, which redraws it all after a change of simulation, box or shown move,
 * does nothing without a state. The graphics, the labels and the frame of the last word all obey
 * _throughMove. A press starts a routine that waits, frames words and then dispatches an event,
 * until the finger lifts or another press stops it.
 */
using System.Collections;
using System.Numerics;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>
/// Draws the played tiles of both players with their letters, and a line round the last word. A finger on a tile frames
/// the words through it; one that stays asks for their meaning.
/// </summary>
public sealed class MeldedTilesController
    : WidgetBase,
        IPointerDown,
        IPointerUp,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<TileStyleChangedEvent>
{
    private const float SelectorSeconds = 0.15f;
    private const float LongPressSeconds = 0.6f;

    /// <summary>
    /// A label is either here under its square or inactive in _freeLabels, not in both. ShowLabels
    /// gives labels up and LabelAt takes them back.
    /// </summary>
    private readonly Dictionary<Coord, MeldedTileLabels> _labels = [];
    private readonly Stack<MeldedTileLabels> _freeLabels = [];
    private readonly EventSubscriptions _events = new();
    private readonly WornTileset _localPlayerTileset;
    private readonly WornTileset _opponentTileset;
    private GameboardState? _gameboardState;
    /// <summary>
    /// At ShowAllMoves, the largest int, no round is too late to be shown. Another value holds the
    /// board at a past move.
    /// </summary>
    private int _throughMove = MeldedTileGraphic.ShowAllMoves;
    private Routine? _press;

    public MeldedTilesController()
    {
        // The lambda reads the field when it runs, not when it is made, so it can name the very
        // tileset that it is passed to.
        _localPlayerTileset = new(() => LocalPlayerMeldedTiles!.SetTileset(_localPlayerTileset!.Current));
        _opponentTileset = new(() => OpponentMeldedTiles!.SetTileset(_opponentTileset!.Current));
    }

    [Set, RequireField]
    public MeldedTileGraphic? LocalPlayerMeldedTiles { get; set; }

    [Set, RequireField]
    public MeldedTileGraphic? OpponentMeldedTiles { get; set; }

    [Set, RequireField]
    public SceneObject? MeldedTileLabelsTemplate { get; set; }

    [Set, RequireField]
    public SceneObject? Labels { get; set; }

    [Set]
    public Box? HorizontalSelector { get; set; }

    [Set]
    public Box? VerticalSelector { get; set; }

    /// <summary>Runs round the word after which nobody has played yet.</summary>
    [Set]
    public Box? LastWord { get; set; }

    private GameSimulation? Simulation => _gameboardState?.Simulation;

    /// <summary>
    /// Needs an attached state. A box of 300 by 300 with 15 columns and 15 rows gives cells of 20
    /// by 20.
    /// </summary>
    private Vector2 Cell => Box!.Area.Size / new Vector2(Simulation!.Width, Simulation.Height);

    public void AttachGameboardState(GameboardState state)
    {
        (_gameboardState, _throughMove) = (state, MeldedTileGraphic.ShowAllMoves);
        HandleSimulationChanged();
    }

    public void DetachGameboardState() => _gameboardState = null;

    /// <summary>The board as it was after that move, counted from 0.</summary>
    public void ShowThroughMove(int moveNumber)
    {
        if (_throughMove == moveNumber)
            return;
        _throughMove = moveNumber;
        HandleSimulationChanged();
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        // While a past move is shown, changes don't redraw the board. Asking ShowThroughMove for
        // ShowAllMoves brings it up to date.
        if (_throughMove == MeldedTileGraphic.ShowAllMoves && eventData.Simulation == Simulation)
            HandleSimulationChanged();
    }

    /// <summary>The tiles keep their shape, and their letters.</summary>
    public void OnEvent(TileStyleChangedEvent eventData)
    {
        if (Simulation is not { } simulation)
            return;
        Wear(_localPlayerTileset, simulation.LocalPlayerIndex);
        LocalPlayerMeldedTiles!.SetTileset(_localPlayerTileset.Current);
        if (simulation.PlayerCount < 2)
            return;
        Wear(_opponentTileset, simulation.OpponentIndex);
        OpponentMeldedTiles!.SetTileset(_opponentTileset.Current);
    }

    public void HandleSimulationChanged()
    {
        if (Simulation is not { } simulation)
            return;
        Show(LocalPlayerMeldedTiles!, _localPlayerTileset, simulation.LocalPlayerIndex);
        if (simulation.PlayerCount > 1)
            Show(OpponentMeldedTiles!, _opponentTileset, simulation.OpponentIndex);
        ShowLabels(simulation);
        // Hidden first, because Frame leaves the box as it is when there is no word, and the old
        // frame would stay.
        LastWord?.Object.Active = false;
        Frame(LastWord, FindLastWord(simulation));
    }

    /// <summary>Two fingers bring the board nearer, and ask for nothing.</summary>
    public void OnPointerDown(PointerEvent e)
    {
        // Ends the press before this one, so that only one routine runs and a second finger also
        // calls off what the first began.
        HideTileSelector();
        if (Touches.Down > 1)
            return;
        if (Simulation is null || !Box!.TryLocalPoint(e.Position, e.PressCamera, out var point))
            return;
        var place = (point - Box.Area.Corner) / Cell;
        // Points count upward from the lower left corner but rows count down from the top. With 15
        // rows and cells of 20, a point 50 to the right and 50 up gives the place (2.5, 2.5) and
        // the square (2, 12).
        var square = new Coord((int)place.X, Simulation.Height - 1 - (int)place.Y);
        // The words are looked up at the moment of the press, so Look keeps them even if the board
        // changes while it waits.
        _press = StartRoutine(
            Simulation.GetBonusTileTypeAtCoord(square) == BoardBonusTileType.BoardBonusMysteryTile
            && !Simulation.IsOccupied(square)
                ? AskWhatItHides()
                : Look(GetWordOnBoard(square, true), GetWordOnBoard(square, false))
        );
    }

    public void OnPointerUp(PointerEvent e) => HideTileSelector();

    public void HideTileSelector()
    {
        StopRoutine(_press);
        HorizontalSelector?.Object.Active = false;
        VerticalSelector?.Object.Active = false;
    }

    protected override void OnCreated()
    {
        _events.Add<SimulationChangedEvent>(this);
        _events.Add<TileStyleChangedEvent>(this);
    }

    /// <summary>The board may get the size of its game after its tiles are there.</summary>
    protected override void OnBoxChanged() => HandleSimulationChanged();

    protected override void OnDestroyed()
    {
        DetachGameboardState();
        _events.End();
        _localPlayerTileset.Release();
        _opponentTileset.Release();
    }

    private void Show(MeldedTileGraphic tiles, WornTileset tileset, int player)
    {
        // Has to come before Current is read below, so that the graphic gets the style of this
        // player.
        Wear(tileset, player);
        tiles.SetGameBoardState(
            Simulation!.Height,
            Simulation.Width,
            Simulation.BoardState.State,
            Simulation.Game.Users[player].HqxId,
            tileset.Current,
            _throughMove
        );
    }

    private void Wear(WornTileset tileset, int player)
    {
        // Without a model root or a CustomTilesManager the tileset stays as it was.
        if (ModelRoot?.Find<CustomTilesManager>() is { } styles)
            tileset.Wear(styles.GetShownStyle(Simulation!.Game as GameModel, player == Simulation.LocalPlayerIndex));
    }

    private void ShowLabels(GameSimulation simulation)
    {
        // Goes over the empty squares too, so that a label is given back when its tile has left or
        // was played too late. With _throughMove at 3, a tile of round 4 loses its label.
        for (var i = 0; i < simulation.BoardState.State.Length; i++)
        {
            var tile = simulation.BoardState.State[i];
            var coord = GameboardUtils.CoordFromIndex(i, simulation.Width);
            if (tile.IsOccupied && tile.RoundPlayed <= _throughMove)
                LabelAt(coord).UpdateTile(tile, simulation.LocLanguage, GameboardTileset.Default.TextColor);
            else if (_labels.Remove(coord, out var unused))
            {
                unused.Object.Active = false;
                _freeLabels.Push(unused);
            }
        }
    }

    /// <returns>None while it isn't shown.</returns>
    private WordOnBoardModel? FindLastWord(GameSimulation simulation)
    {
        // With _throughMove at 5 and a last move whose first piece was played in round 6, there is
        // nothing to frame.
        if (
            simulation.LastTurnMoveHistory is not { PieceMoves: [var first, ..] } last
            || simulation.BoardState.GetTile(first.Coord).RoundPlayed > _throughMove
        )
            return null;
        // The main word is looked for through the first piece alone, across and then down. If both
        // directions spell it, the horizontal one is taken; if neither does, the result is null.
        return new[] { true, false }
            .Select(isHorizontal => GetWordOnBoard(first.Coord, isHorizontal))
            .FirstOrDefault(word => word?.Word == last.MainWordMade);
    }

    private MeldedTileLabels LabelAt(Coord coord)
    {
        // Takes the square's own label, else a free one, and clones the template only if there is
        // neither.
        if (!_labels.TryGetValue(coord, out var label) && !_freeLabels.TryPop(out label))
            label = MeldedTileLabelsTemplate!.Clone(Labels).Get<MeldedTileLabels>()!;
        label.Object.Active = true;
        // Set on each redraw, since the size of the cells may have changed. This is the middle of
        // the square: with 15 rows and cells of 20, square (2, 12) lies 50 to the right of the
        // lower left corner and 50 above it.
        label.Place.LocalPosition = new(
            Box!.Area.Corner + Cell * new Vector2(coord.X + 0.5f, Simulation!.Height - 0.5f - coord.Y),
            0
        );
        return _labels[coord] = label;
    }

    private static IEnumerator AskWhatItHides()
    {
        yield return Wait.Seconds(LongPressSeconds);
        GameEventBus.Instance.Dispatch(new MysteryMeldedTileLogPressEvent());
    }

    /// <summary>
    /// The frames appear after 0.15 seconds and the event follows 0.6 seconds later, 0.75 after the
    /// press. A finger lifted before the first wait ends shows nothing.
    /// </summary>
    private IEnumerator Look(WordOnBoardModel? horizontal, WordOnBoardModel? vertical)
    {
        if (horizontal is null && vertical is null)
            yield break;
        yield return Wait.Seconds(SelectorSeconds);
        Frame(HorizontalSelector, horizontal);
        Frame(VerticalSelector, vertical);
        yield return Wait.Seconds(LongPressSeconds);
        // The meanings of other languages' words aren't known.
        if (Simulation?.LocLanguage.LanguageCode is not (LocaleCode.EN or LocaleCode.GB))
            yield break;
        HorizontalSelector?.Object.Active = false;
        VerticalSelector?.Object.Active = false;
        GameEventBus.Instance.Dispatch(new MeldedTileWordsSelectedEvent(horizontal, vertical));
    }

    /// <summary>Only what somebody has played counts as a word.</summary>
    private WordOnBoardModel? GetWordOnBoard(Coord square, bool isHorizontal)
    {
        if (!Simulation!.IsOccupied(square))
            return null;
        var coords = Simulation.BoardState.GetCoordsFormingWordAt(square, isHorizontal);
        // A single tile makes no word in this direction, though it may be part of one in the
        // other.
        if (coords.Count < 2)
            return null;
        var word = Simulation.BoardState.GetWordFromCoords(coords);
        return Simulation.MoveHistories.Any(move => move.Words.Contains(word))
            ? new(word, coords[0], coords[^1])
            : null;
    }

    private void Frame(Box? selector, WordOnBoardModel? word)
    {
        if (selector is null || word is null)
            return;
        // The end is one past the last square, so that the frame covers it. A word from (2, 3) to
        // (5, 3) runs from (2, 3) to (6, 4): 4 cells wide, 1 high, with its middle at (4, 3.5).
        var (begin, end) = (new Vector2(word.Begin.X, word.Begin.Y), new Vector2(word.End.X + 1, word.End.Y + 1));
        selector.SizeDelta = (end - begin) * Cell;
        var middle = (begin + end) / 2 * Cell;
        // The middle is measured in rows from the top, so it is taken off the box's upper edge.
        selector.LocalPosition = new(Box!.Area.X + middle.X, Box.Area.Top - middle.Y, 0);
        selector.Object.Active = true;
    }
}

/*
 * Turns the strokes of one finger over the letter grid into words, and lays bars under found words
 * and hinted letters. A press sets the start cell, a drag snaps the end to a straight or diagonal
 * line, and a release reads the letters between them and passes the outcome to the screen above.
 * The bar under the finger lives only during a stroke; the others are laid anew from the board on
 * WordSearchChangedEvent.
 */
using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>The letters, over which a finger draws bars.</summary>
public sealed class WordSearchLettersViewModel : ViewModelBase, IPointerDown, IDrag, IPointerUp
{
    private const float Square = 37;
    private const float BarWidth = 29;
    private const int LetterThreshold = 2;
    private const int SelectionNotes = 13;
    private const float BetweenJumps = 0.07f;
    private const float LargestJump = 1.5f;
    private const float JumpSeconds = 0.16f;

    private static readonly Color Drawn = Color.Parse("#F8B53C");

    /// <summary>
    /// Bars of finds and hints only; the one under the finger is kept apart, so a redraw in the
    /// middle of a stroke leaves it alone.
    /// </summary>
    private readonly List<SceneObject> _bars = [];
    private SceneObject? _drawn;
    private PointerEvent? _drawing;
    private Coord? _start;
    private Coord _end;

    /// <summary>Lies below the letters.</summary>
    [Set, RequireField]
    public SceneObject Bars { get; set; } = null!;

    [Set, RequireField]
    public SceneObject BarTemplate { get; set; } = null!;

    /// <summary>Its children are the letters.</summary>
    [Set, RequireField]
    public SceneObject Cells { get; set; } = null!;

    public IReadOnlyList<string> Letters =>
        [.. Board?.Rows.SelectMany(static row => row.Select(static one => $"{one}")) ?? []];

    private static WordSearchManager WordSearch => ModelRoot.WordSearchManager;

    private WordSearchBoardModel? Board { get; set; }

    private WordSearchScreenViewModel? Screen => Object.Above<WordSearchScreenViewModel>();

    public void OnPointerDown(PointerEvent e)
    {
        // A second finger is turned away while _start is set, and a solved board takes no strokes.
        if (_start is not null || Board is not { IsSolved: false } || FindCell(e) is not { } cell || !Board.Has(cell))
            return;
        e.Dragging = true;
        (_drawing, _start, _end) = (e, cell, cell);
        ShowSelection(isLonger: true);
    }

    public void OnDrag(PointerEvent e)
    {
        if (e != _drawing || _start is not { } start || FindCell(e) is not { } cell)
            return;
        var end = Snap(start, cell);
        // When the snapped end lies off the board, the bar stays at the last end that fitted.
        if (end == _end || Board?.Has(end) != true)
            return;
        // Compared before _end is overwritten, since the sound depends on the old length.
        var isLonger = Distance(start, end) > Distance(start, _end);
        _end = end;
        ShowSelection(isLonger);
    }

    public void OnPointerUp(PointerEvent e)
    {
        // Other fingers change nothing.
        if (e != _drawing || _start is not { } start || Board is not { } board)
            return;
        (_drawing, _start) = (null, null);
        Remove(ref _drawn);
        // A canceled press or a single letter only clears the shown word; it isn't counted as a
        // miss.
        var word = WordSearchHelper.Read(board, start, _end);
        if (e.IsCanceled || word.Length < LetterThreshold)
            Screen?.ShowWord("");
        else if (WordSearch.GetFoundWordFromSelectedWord(new(word, start, _end)) is { } found)
            Screen?.Find(found);
        else
            Screen?.Miss();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Board = (WordSearchBoardModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(DrawFound);
        NotifyPropertyChanged(nameof(Letters));
        DrawFound();
    }

    /// <summary>One letter of the word after the other jumps for joy.</summary>
    internal void Jump(HighlightedWordModel word)
    {
        var letters = Cells.Children.ToList();
        foreach (var (place, cell) in word.Cells.Index())
        {
            // Letters lists the board row by row, so with rows of 8 the cell at X 2, Y 3 is child
            // 3 * 8 + 2 = 26. A cell without a child is skipped.
            if (letters.ElementAtOrDefault(cell.Y * Board!.Rows[0].Length + cell.X) is { } letter)
                new Sequence()
                    .Insert(place * BetweenJumps, letter.Place.ScaleTo(LargestJump, JumpSeconds).Ease(Ease.OutQuad))
                    .Append(letter.Place.ScaleTo(1, JumpSeconds).Ease(Ease.InQuad))
                    .On(this);
        }
    }

    /// <summary>The direction of eight that is nearest, as far as the finger has gone in it.</summary>
    internal static Coord Snap(Coord start, Coord finger)
    {
        var way = new Vector2(finger.X - start.X, finger.Y - start.Y);
        if (way == Vector2.Zero)
            return start;
        // A way of (3, 1) has the direction (0.95, 0.32), rounded to (1, 0), and goes 3 steps
        // sideways; (3, 2) has (0.83, 0.55), rounded to (1, 1), and goes 3 steps along the
        // diagonal.
        var direction = Vector2.Normalize(way);
        var steps = (int)Math.Max(Math.Abs(way.X), Math.Abs(way.Y));
        return new(start.X + steps * (int)MathF.Round(direction.X), start.Y + steps * (int)MathF.Round(direction.Y));
    }

    private static int Distance(Coord start, Coord end) =>
        Math.Max(Math.Abs(end.X - start.X), Math.Abs(end.Y - start.Y));

    private void ShowSelection(bool isLonger)
    {
        var word = WordSearchHelper.Read(Board!, _start!.Value, _end);
        _drawn ??= BarTemplate.Clone(Bars);
        Lay(_drawn, _start.Value, _end, Drawn);
        Screen?.ShowWord(word);
        // The first letter plays letterSelect1 and the 13th letterSelect13; the 14th starts at 1
        // again.
        ModelRoot.SoundSystem.OnAudioEvent(
            isLonger ? $"letterSelect{(word.Length - 1) % SelectionNotes + 1}" : "letterDeselect"
        );
    }

    private void DrawFound()
    {
        foreach (var bar in _bars)
            bar.Destroy();
        _bars.Clear();
        if (Board is not { } board)
            return;
        foreach (var found in board.WordsFound)
            Add(found, found.Start, found.End);
        // A word found since its hint is skipped here, as its full bar already covers the hinted
        // letters.
        foreach (var hint in board.HintData)
        {
            if (board.WordsLeftToFind.FirstOrDefault(word => word.Word == hint.Word) is not { } word)
                continue;
            foreach (var index in hint.Indices)
                Add(word, word.Cells[index], word.Cells[index]);
        }
    }

    private void Add(HighlightedWordModel word, Coord start, Coord end)
    {
        var bar = BarTemplate.Clone(Bars);
        Lay(bar, start, end, WordSearchColors.Of(Board!, word.Word));
        _bars.Add(bar);
    }

    private void Lay(SceneObject bar, Coord start, Coord end, Color color)
    {
        // Three letters in a row are 2 * 37 + 29 = 103 long, so the bar reaches half its width
        // past both middles. A single letter gives a bar as long as it is wide.
        var (from, to) = (MiddleOf(start), MiddleOf(end));
        var way = to - from;
        bar.Box!.SizeDelta = new(way.Length() + BarWidth, BarWidth);
        bar.Box.LocalPosition = new((from + to) / 2, 0);
        bar.Box.LocalEuler = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        bar.Get<Graphic>()!.Color = color;
    }

    private Vector2 MiddleOf(Coord cell)
    {
        var area = Box!.Area;
        // Rows count downwards while Y grows upwards, so Y is measured from the top edge: cell (0,
        // 0) has its middle 18.5 from the left and 18.5 below the top.
        return new(area.Corner.X + (cell.X + 0.5f) * Square, area.Corner.Y + area.Height - (cell.Y + 0.5f) * Square);
    }

    private Coord? FindCell(PointerEvent e)
    {
        if (!Box!.TryLocalPoint(e.Position, e.PressCamera, out var point))
            return null;
        var area = Box.Area;
        // Rounded down, not cut off: a point 5 left of the grid gives -1, where a bare cast would
        // give 0 and hit the first column.
        return new(
            (int)MathF.Floor((point.X - area.Corner.X) / Square),
            (int)MathF.Floor((area.Corner.Y + area.Height - point.Y) / Square)
        );
    }

    private static void Remove(ref SceneObject? bar)
    {
        bar?.Destroy();
        bar = null;
    }
}

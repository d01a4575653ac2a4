/*
 * Places two marks over the board: a frame around the last word and a label with a score. Both
 * remember squares rather than points on the screen, so Arrange can place them afresh from the
 * board's current measures. It has to be called again whenever those change.
 */
using System.Numerics;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Frames the word that was played last, and shows what a word is worth.</summary>
internal sealed class WordMarks(SceneObject screen, BoardView board)
{
    private const float PopSeconds = 0.2f;
    private const float Margin = 3;

    private readonly SceneObject _frame = screen.Find("LastWord")!;
    private readonly SceneObject _score = screen.Find("Score")!;
    private readonly Label _text = screen.TextOf("Score");
    /// <summary>
    /// Half the width of the screen's frame, measured once at construction; ShowScore's label is
    /// kept within it.
    /// </summary>
    private readonly float _edge = screen.Find("Frame")!.Box!.Area.Width / 2;
    private (Coord From, Coord To)? _word;
    private Coord? _scored;

    public void Frame(Coord from, Coord to)
    {
        _word = (from, to);
        _frame.Active = true;
        Arrange();
    }

    public void HideFrame()
    {
        _word = null;
        _frame.Active = false;
    }

    /// <param name="end">The last square of the word.</param>
    public void ShowScore(int score, Coord end)
    {
        _text.Text = $"+{score}";
        // The label pops only when it appears or moves to another square; a new score on the same
        // square just changes the text. HideScore forgets the square, so the next score pops
        // again.
        if (_scored != end)
            _score.Place.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).From(new Vector3(0.5f));
        _scored = end;
        _score.Active = true;
        Arrange();
    }

    public void HideScore()
    {
        _scored = null;
        _score.Active = false;
    }

    public void Arrange()
    {
        if (_word is var (from, to))
        {
            var (start, end) = (board.PointOf(from), board.PointOf(to));
            _frame.Box!.AnchoredPosition = (start + end) / 2;
            // Y grows upwards, so a word that runs down has start.Y above end.Y. The points are
            // centres of squares, hence one more cell: four squares in a row span three steps plus
            // one cell, plus the margin.
            _frame.Box.SizeDelta = new Vector2(end.X - start.X, start.Y - end.Y) + new Vector2(board.Cell + Margin);
        }
        if (_scored is { } square)
        {
            // Below the corner of the last letter, which stays readable.
            var place = board.PointOf(square) + new Vector2(0.8f, -0.75f) * board.Cell;
            // Keeps the right half of the label inside: with an edge of 180 and a label 40 wide,
            // its middle stops at 160. The offset leads right, so only that side is limited.
            var most = _edge - _score.Box!.Area.Width / 2;
            _score.Box.AnchoredPosition = place with { X = MathF.Min(place.X, most) };
        }
    }
}

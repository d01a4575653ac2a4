using System.Numerics;

namespace Lexaloo.Events;

internal static class CrosswordSquares
{
    private const float UsualSize = 5;

    /// <summary>The squares of a large crossword are smaller.</summary>
    public static void Fit(this Grid squares, CrosswordsBoardModel board)
    {
        squares.Columns = board.Width;
        squares.Place.LocalScale = new Vector3(UsualSize / Math.Max(UsualSize, Math.Max(board.Width, board.Height)));
    }
}

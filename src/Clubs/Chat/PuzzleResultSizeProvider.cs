using System.Numerics;

namespace Lexaloo.Clubs;

/// <summary>Makes the cell of a shared puzzle as high as its rows.</summary>
public sealed class PuzzleResultSizeProvider : Component, IScrollPoolElementSizeProvider
{
    /// <summary>With the space below it.</summary>
    [Set]
    public float RowHeight { get; set; }

    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index) =>
        scrollPoolDriver.GetCellData(index) is GuildChatDailyPuzzleSharedResultUIModel result
            ? expectedSize with
            {
                Y = expectedSize.Y + result.Rows.Count * RowHeight,
            }
            : expectedSize;
}

using System.Numerics;

namespace Lexaloo.Clubs;

/// <summary>Makes the cell of something with rows as high as these.</summary>
public sealed class ChatRowsSizeProvider : Component, IScrollPoolElementSizeProvider
{
    /// <summary>With the space below it.</summary>
    [Set]
    public float RowHeight { get; set; }

    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index) =>
        expectedSize with
        {
            Y = expectedSize.Y + RowHeight * CountRows(scrollPoolDriver.GetCellData(index)),
        };

    private static int CountRows(object? entry) =>
        entry switch
        {
            GuildChatDailyPuzzleSharedResultUIModel result => result.Rows.Count,
            OneWordResultsMessageUIModel result => result.Words.Count,
            _ => 0,
        };
}

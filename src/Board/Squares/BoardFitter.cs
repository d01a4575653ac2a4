using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Board;

/// <summary>Makes the board as large as the screen has room for. What stands below it gets the rest.</summary>
public sealed class BoardFitter : Component
{
    private const float Smallest = 367;
    private const float Margin = 4;
    private const float HeaderHeight = 70;

    /// <summary>For the rack, and what can be done.</summary>
    private const float LeastBelow = 292;

    /// <summary>The board, and what lies on it.</summary>
    [Set, RequireField]
    public Box[] Squares { get; set; } = [];

    [Set, RequireField]
    public Box[] Lower { get; set; } = [];

    protected override void OnCreated() => Fit();

    protected override void OnBoxChanged() => Fit();

    private void Fit()
    {
        var room = Box!.Area.Size;
        var side = Math.Max(Math.Min(room.X - 2 * Margin, room.Y - HeaderHeight - LeastBelow), Smallest);
        foreach (var square in Squares)
            square.SizeDelta = new(side);
        foreach (var lower in Lower)
            lower.OffsetMax = lower.OffsetMax with { Y = -HeaderHeight - side };
    }
}

/*
 * Checks how a layout of numbers is validated and turned into a GameSpec. ValidateBoardLayout
 * comes first, as it finds the start square that BuildGameSpec is given.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Tests.Simulation;

public class BoardLayoutTest
{
    /// <summary>
    /// Some rows have two faults, and the reason shows which is met first: 0 13/1 1 stops at the 13
    /// before reaching its second start, while 0 1/2 13 stops at the 2.
    /// </summary>
    [Theory]
    [InlineData("", "board Height or Width is less than or equal to zero")]
    [InlineData("/", "board Height or Width is less than or equal to zero")]
    [InlineData("0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 1", "board Height or Width exceeds max dimensions")]
    [InlineData("1 0/0", "board rows have uneven width")]
    [InlineData("0 13/1 1", "board contains invalid tile type")]
    [InlineData("0 1/2 13", "board has multiple start spaces")]
    [InlineData("0 3/7 0", "board does not contain a start space")]
    public void An_unusable_board_is_refused_with_its_reason(string rows, string reason)
    {
        Assert.False(GameModelExtensions.ValidateBoardLayout(Layout(rows), out _, out var failReason));
        Assert.Equal(reason, failReason);
    }

    /// <summary>
    /// The column is x and the row is y, so the 8 that opens the second row lies at (0, 1). Zeros
    /// are left out of the bonus tiles, but the start square, here a 2, is listed.
    /// </summary>
    [Fact]
    public void A_board_is_read_row_by_row()
    {
        var layout = Layout("0 3 0/8 0 2");

        Assert.True(GameModelExtensions.ValidateBoardLayout(layout, out var start, out _));
        var spec = GameModelExtensions.BuildGameSpec(layout, 5, start);

        Assert.Equal((3, 2, new Coord(2, 1), 5), (spec.Width, spec.Height, spec.StartingCoord, spec.RackSize));
        Assert.Equal(
            [
                new(new Coord(1, 0), BoardBonusTileType.BoardBonusDL),
                new(new Coord(0, 1), BoardBonusTileType.BoardBonusTW),
                new(new Coord(2, 1), BoardBonusTileType.BoardBonusMiddleFast),
            ],
            spec.BonusTilesData
        );
    }

    /// <summary>
    /// Splitting an empty text would give one empty row, so no rows at all needs its own case. A
    /// lone / gives two rows of width zero.
    /// </summary>
    private static int[][] Layout(string rows) =>
        rows == ""
            ? []
            :
            [
                .. rows.Split('/')
                    .Select(row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToArray()),
            ];
}

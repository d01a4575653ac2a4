using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Simulation;

public class ScoreTest
{
    // Rows of an 11 x 11 board with its start in the middle; Ann plays HOUSE across from (3, 5).
    [Theory]
    [InlineData("H 4 + O 1 + U 3 + S 1 + E 1", BoardBonusTileType.BoardBonusNone, 10)]
    [InlineData("4L counts the H four times", BoardBonusTileType.BoardBonus4L, 22)]
    [InlineData("DL", BoardBonusTileType.BoardBonusDL, 14)]
    [InlineData("TL", BoardBonusTileType.BoardBonusTL, 18)]
    [InlineData("5L has no effect", BoardBonusTileType.BoardBonus5L, 10)]
    [InlineData("DW", BoardBonusTileType.BoardBonusDW, 20)]
    [InlineData("TW", BoardBonusTileType.BoardBonusTW, 30)]
    [InlineData("4W", BoardBonusTileType.BoardBonus4W, 40)]
    [InlineData("5W has no effect", BoardBonusTileType.BoardBonus5W, 10)]
    [InlineData("points plus outside a super-score game", BoardBonusTileType.BoardBonusPointsPlus, 10)]
    public void A_new_tile_on_a_special_square(string _, BoardBonusTileType square, int score)
    {
        var layout = Enumerable.Range(0, 11).Select(_ => new int[11]).ToArray();
        layout[5][5] = (int)BoardBonusTileType.BoardBonusMiddleFast;
        layout[5][3] = (int)square;
        var table = Table.Dealt("HOUSEAA" + "IIIIIII", data: new GameRecordData { Layout = layout });

        Assert.Equal(score, table.Play("HOUSE", 3, 5).MoveScore);
    }
}

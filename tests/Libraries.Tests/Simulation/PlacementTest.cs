/*
 * Checks where tiles may be laid and which words they form, without playing them. Placement is
 * judged from squares alone, written as "x,y" pairs that Tiles turns into moves, first on an empty
 * board and then beside HOUSE. The last test stages real tiles from a rack and reads back the
 * words they would make.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests.Simulation;

public class PlacementTest
{
    /// <summary>
    /// Where two rules are broken, the row fixes which one is reported: "8,7 9,9" is neither in
    /// line nor on the middle, and the middle comes first.
    /// </summary>
    [Theory]
    [InlineData("", StagedMoveState.ErrorNoTilesPlayed)]
    [InlineData("7,7", StagedMoveState.ErrorOneTileWord)]
    [InlineData("7,7 8,7", StagedMoveState.ValidPlacement)]
    [InlineData("8,7 9,7", StagedMoveState.ErrorCenterNotOccupied)]
    [InlineData("8,7 9,9", StagedMoveState.ErrorCenterNotOccupied)]
    [InlineData("7,7 8,8", StagedMoveState.ErrorTilesNotInALine)]
    [InlineData("7,7 9,7", StagedMoveState.ErrorGapInWord)]
    public void The_first_word_lies_in_one_line_over_the_middle(string squares, StagedMoveState expected) =>
        Assert.Equal(expected, Table.Dealt("").Simulation.CheckValidPlacement(Tiles(squares)));

    // HOUSE lies on (5, 7) to (9, 7).
    [Theory]
    [InlineData("4,7", StagedMoveState.ValidPlacement)]
    [InlineData("10,7 4,7", StagedMoveState.ValidPlacement)]
    [InlineData("7,9 7,8 7,6", StagedMoveState.ValidPlacement)]
    [InlineData("4,6", StagedMoveState.ErrorNewTilesDontTouchOldOnes)]
    [InlineData("10,8 11,8 13,8", StagedMoveState.ErrorNewTilesDontTouchOldOnes)]
    [InlineData("8,8 9,8 11,8", StagedMoveState.ErrorGapInWord)]
    [InlineData("4,7 5,7", StagedMoveState.ErrorTilesOnOccupiedSpace)]
    [InlineData("5,7", StagedMoveState.ErrorTilesOnOccupiedSpace)]
    public void Later_tiles_touch_those_on_the_board_and_leave_no_gap(string squares, StagedMoveState expected)
    {
        // The squares need not be in order, and tiles on the board fill gaps: 10 and 4 are joined
        // by HOUSE. In "10,8 11,8 13,8" the missing contact is reported before the gap.
        var table = Table.Dealt("HOUSEAA");
        table.Play("HOUSE", 5, 7);

        Assert.Equal(expected, table.Simulation.CheckValidPlacement(Tiles(squares)));
    }

    [Fact]
    public void Staged_tiles_form_their_main_word_and_cross_words_once_each()
    {
        // The table knows HOUSE and SAT but not HOUSES, so the cross word is the one invalid word.
        var table = new Table(Table.Dealt("HOUSEAA" + "SATNNNN").Record, "HOUSE", "SAT");
        table.Play("HOUSE", 5, 7);

        // The S lands on (10, 7), right behind HOUSE, and so belongs to both words.
        var staged = table.Stage("SAT", 10, 7, down: true);
        var all = new List<string>();
        var invalid = new List<string>();
        // This list is not filtered by the dictionary: HOUSES is in it too, after the main word.
        table.Simulation.GetValidWords(staged, all);
        table.Simulation.GetInvalidWords(staged, invalid);

        Assert.Equal(["SAT", "HOUSES"], all);
        Assert.Equal(["HOUSES"], invalid);
    }

    /// <summary>
    /// An empty string yields no tiles, as the first row of the first test needs. Ids count up from
    /// 0 and have no tie to a rack.
    /// </summary>
    private static List<TileMove> Tiles(string squares) =>
        [
            .. squares
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(square => square.Split(',').Select(int.Parse).ToArray())
                .Select((square, i) => new TileMove(new GameboardTile(i, 65, 1), new Coord(square[0], square[1]), i)),
        ];
}

/*
 * Replays a word wheel puzzle for one player from a hand-written record and checks the grid, the
 * words and the wheel afterwards. The moves are a hint, a grid word, a word that has no place in
 * the grid, and a second grid word crossing the first. They are all added before the Table is
 * built, because its constructor replays them.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Simulation.Rules;

public class WordWheelTest
{
    [Theory]
    [InlineData(LocaleCode.EN)]
    [InlineData(LocaleCode.GB)]
    public void Found_words_fill_the_grid_with_tiles_from_the_wheel(LocaleCode language)
    {
        // CAT across and TEA down from its T.
        var puzzle = new RuleValues
        {
            Width = 3,
            Height = 3,
            RackSize = 4,
            Cells = [new(0, 0), new(1, 0), new(2, 0), new(2, 1), new(2, 2)],
            LetterCounts = new Dictionary<char, int>
            {
                ['C'] = 2,
                ['A'] = 3,
                ['T'] = 2,
                ['E'] = 2,
            },
            AnchorWord = "TACE",
        };
        // LetterCounts covers the grid and the wheel together. The A is needed for CAT, for TEA
        // and once in the wheel, which makes 3; the T that both words share counts once in the
        // grid, which makes 2 with the wheel.
        var data = new GameRecordData { Rules = [new GameRule { WordWheelRule = puzzle }] };
        var record = Table.NewRecord(GameType.WordWheel, data, language);
        var wheel = new GameRecord([Table.Ann], Table.Ann)
        {
            GameType = record.GameType,
            Language = language,
            GameData = data,
        };
        // A hint gives the C.
        wheel.Moves.Add(new MoveData { Words = ["C"], Points = 1 });
        // Coordinates left out are 0, so CAT runs from (0, 0) to (2, 0).
        wheel.Moves.Add(
            new MoveData
            {
                MoveIndex = 1,
                ToX = 2,
                Words = ["CAT"],
                Points = 1,
            }
        );
        // FromX -1 lies outside the grid: ACE is a found word that fills no cells, and its history
        // has null as the main word.
        wheel.Moves.Add(
            new MoveData
            {
                MoveIndex = 2,
                FromX = -1,
                Words = ["ACE"],
                Points = 1,
            }
        );
        wheel.Moves.Add(
            new MoveData
            {
                MoveIndex = 3,
                FromX = 2,
                ToX = 2,
                ToY = 2,
                Words = ["TEA"],
                Points = 1,
            }
        );

        var table = new Table(wheel);

        Assert.Null(table.OutOfSyncReason);
        Assert.Equal(["C", "CAT", null, "TEA"], table.Simulation.MoveHistories.Select(history => history.MainWordMade));
        // The wheel still has its four letters, although the words placed in the grid used them.
        // The order may differ, so both sides are sorted.
        Assert.Equal("CTAE".Order(), table.Rack(0).Order());
        Assert.Equal(
            "A",
            table
                .Simulation.LocLanguage.GetLetterByIndex(table.Simulation.GetTileOnBoard(new Coord(2, 2)).LetterIndex)!
                .Text
        );
        Assert.Null(wheel.Moves[0]!.Text);
    }
}

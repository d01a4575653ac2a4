/*
 * Checks how a move is scored: letter and word squares, crossing words, blanks, and the bonus for
 * seven tiles. Most tests take a board from WithSquare, which is empty but for the centre and one
 * special square, so that a difference in score can only come from that square. The moves are
 * played through Table, whose Play returns the scored move. Two tests go another way: one replays
 * a changed record and one only previews a move.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record.Plain;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Tests.Simulation;

public class ScoreTest
{
    // HOUSE is worth 4 + 1 + 3 + 1 + 1 = 10; its H lies on the special square.
    [Theory]
    [InlineData(BoardBonusNone, 10)]
    [InlineData(BoardBonusDL, 14)]
    [InlineData(BoardBonusTL, 18)]
    [InlineData(BoardBonus4L, 22)]
    [InlineData(BoardBonus5L, 10)]
    [InlineData(BoardBonusDW, 20)]
    [InlineData(BoardBonusTW, 30)]
    [InlineData(BoardBonus4W, 40)]
    [InlineData(BoardBonus5W, 10)]
    [InlineData(BoardBonusMysteryTile, 10)]
    [InlineData(BoardBonusPowerfulTile, 10)]
    [InlineData(BoardBonusPointsPlus, 25)]
    public void A_special_square_counts_for_the_tile_placed_on_it(BoardBonusTileType square, int score)
    {
        // A letter square works on the H alone, so TL gives 3 * 4 + 6 = 18. A word square works on
        // the sum, so TW gives 3 * 10 = 30. PointsPlus adds the 15 set in WithSquare.
        var table = Table.Dealt("HOUSEAA" + "EATINGI", GameType.VadevIdeve, WithSquare(5, 7, square));

        Assert.Equal(score, table.Play("HOUSE", 5, 7).MoveScore);
        // HE: the square under the H is used up.
        Assert.Equal(5, table.Play("HE", 5, 7, down: true).MoveScore);
    }

    // The first move on the built-in boards; a blank stands for the small letter.
    [Theory]
    [InlineData(GameType.Classic, "HOUSE", 5, 7, false, 10)]
    [InlineData(GameType.Classic, "HOUSE", 3, 7, false, 2 * 10)]
    [InlineData(GameType.Classic, "HOUSE", 7, 3, true, 2 * 10)]
    [InlineData(GameType.Classic, "HOUSE", 7, 7, false, 2 * 10)]
    [InlineData(GameType.Classic, "ZoO", 7, 5, true, 11)]
    [InlineData(GameType.FastPlay, "HOUSE", 3, 5, false, 10)]
    [InlineData(GameType.FastPlay, "HOUSE", 5, 5, false, 2 * 10)]
    [InlineData(GameType.FastPlay, "HOUSE", 5, 1, true, 2 * 10)]
    [InlineData(GameType.FastPlay, "ZoO", 5, 5, true, 11)]
    [InlineData(GameType.FastPlay, "ZaHOUSE", 1, 5, false, 2 * 20 + 35)]
    public void The_squares_of_the_board_decide_what_a_first_move_scores(
        GameType gameType,
        string word,
        int x,
        int y,
        bool down,
        int score
    ) => Assert.Equal(score, Table.Dealt("ZZHOUSE", gameType).Play(word, x, y, down).MoveScore);

    [Fact]
    public void A_special_square_counts_for_both_words_of_a_tile()
    {
        var table = Table.Dealt("HOUSEAA" + "SATNNNN", data: WithSquare(10, 7, BoardBonusTW));
        table.Play("HOUSE", 5, 7);

        var move = table.Play("SAT", 10, 7, down: true);

        Assert.Equal(["SAT", "HOUSES"], move.WordsFormed);
        // The S lies on the square and belongs to both words, so each is tripled by itself: 3 * 3
        // for SAT and 3 * (10 + 1) for HOUSES, 42 in all.
        Assert.Equal(3 * 3 + 3 * 11, move.MoveScore);
    }

    [Fact]
    public void A_tile_between_equally_long_words_has_the_vertical_one_as_its_main_word()
    {
        var table = Table.Dealt("HEANNNN" + "OOOOOOO");
        table.Play("HE", 7, 7);
        table.Play("HO", 7, 7, down: true);

        // Only the A at (8, 8) is new. It makes EA downwards and OA across, both of two letters,
        // so neither length nor the placed tiles settle which is the main word.
        Assert.Equal(["EA", "OA"], table.Play("EA", 8, 7, down: true).WordsFormed);
    }

    [Fact]
    public void Seven_tiles_earn_35_points_whatever_the_rack_holds()
    {
        // With a rack of eight, HOUSING leaves the A behind. The bonus therefore depends on seven
        // placed tiles and not on an empty rack.
        var table = Table.Dealt("HOUSINGA", data: new GameRecordData { Layout = EmptyBoard(), RackSize = 8 });

        Assert.Equal(4 + 1 + 3 + 1 + 1 + 1 + 3 + 35, table.Play("HOUSING", 4, 7).MoveScore);
    }

    [Fact]
    public void A_blank_is_worth_nothing_on_any_square()
    {
        // The second Z is a blank.
        var table = Table.Dealt("ZZOOAAA", data: WithSquare(8, 7, BoardBonusTL));

        var move = table.Play("ZoO", 7, 7);
        // The blank o lies on the triple letter square: 10 + 3 * 0 + 1 = 11.
        Assert.Equal(10 + 0 + 1, move.MoveScore);
    }

    [Fact]
    public void A_mystery_square_counts_as_what_the_record_says_it_became()
    {
        var table = Table.Dealt("HOUSEAA", GameType.VadevIdeve, WithSquare(5, 7, BoardBonusMysteryTile));
        table.Play("HOUSE", 5, 7);
        // The result has to be in the record before the second Table is built, since the replay
        // takes it from there: the word scores 3 * 10.
        table.Record.Moves[0]!.Data!.VadevIdeveData = new() { MysteryRollData = [new(5, 7, BoardBonusTW)] };

        var replayed = new Table(table.Record).Simulation;

        Assert.Equal(30, replayed.LocalPlayerScore);
        Assert.Equal(BoardBonusTW, replayed.LastMoveHistory!.MysteryTileResults![new(5, 7)]);
    }

    [Fact]
    public void A_preview_leaves_the_game_alone()
    {
        var table = Table.Dealt("HOUSEAA");
        var preview = new GameSimulation.NormalMove(table.Stage("HOUSE", 5, 7));

        Assert.True(preview.Compute(table.Simulation, dryRun: true));
        // The second call succeeds only if the first left no tiles on the board.
        Assert.True(preview.Compute(table.Simulation, dryRun: true));

        Assert.Equal(10, preview.MoveScore);
        Assert.False(table.Simulation.IsOccupied(new(5, 7)));
    }

    /// <summary>
    /// Rows come first in the layout, hence [y][x]. A square at (7, 7) would replace the centre.
    /// The points for PointsPlus are set every time but count only if such a square is on the
    /// board.
    /// </summary>
    private static GameRecordData WithSquare(int x, int y, BoardBonusTileType square)
    {
        var layout = EmptyBoard();
        layout[y][x] = (int)square;
        return new GameRecordData
        {
            Layout = layout,
            VadevIdeveData = new SuperScoreData { PointsPlus = new BonusTile(15) },
        };
    }

    /// <summary>
    /// Returns new arrays at every call, so WithSquare can write into them without touching another
    /// test's board. The centre does not multiply: HOUSE across it scores a plain 10.
    /// </summary>
    private static int[][] EmptyBoard()
    {
        var layout = Enumerable.Range(0, 15).Select(_ => new int[15]).ToArray();
        layout[7][7] = (int)BoardBonusMiddleClassic;
        return layout;
    }
}

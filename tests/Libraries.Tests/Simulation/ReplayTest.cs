/*
 * Checks that a game can be rebuilt from its record and that a record which does not add up is
 * refused with a reason. FourMoves plays a short game that most tests start from; its record is
 * then replayed as it is, changed in one spot, or fed in move by move. A replay goes through the
 * moves in order and stops at the first that fails, and StepToLastMove picks up whatever the
 * record has gained since. Later tests cover moves with something special about them, such as a
 * pass by the back end or a party game.
 */
using System.Text.RegularExpressions;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Simulation;

public class ReplayTest
{
    /// <summary>
    /// This has to be the id of a tile on Ann's rack. Any other would be refused as an invalid
    /// piece before the checksums are compared.
    /// </summary>
    private const string AnnsFirstA = "15";

    // Ann: HOUSE, a swap; Ben: EATING, ZoO with a blank.
    private static Table FourMoves(LocaleCode language = LocaleCode.EN)
    {
        // Letters are dealt in the order drawn: seven to each player, then the refills as the
        // moves need them.
        var table = Table.Dealt("HOUSEAA" + "EATINGZ" + "RRRRR" + "OZNNNNN", language: language);
        table.Play("HOUSE", 4, 7);
        // EATING starts on the E of HOUSE at (8, 7), and ZoO ends on its O at (5, 7). Both moves
        // therefore refer to a tile already on the board, which some alterations below rely on.
        table.Play("EATING", 8, 7, down: true);
        table.Swap(3);
        table.Play("ZoO", 5, 5, down: true);
        return table;
    }

    [Theory]
    [InlineData(LocaleCode.EN)]
    [InlineData(LocaleCode.GB)]
    public void A_record_replays_to_the_same_position(LocaleCode language)
    {
        var played = FourMoves(language);

        var replayed = new Table(played.Record);

        Position.AssertSame(played.Simulation, replayed.Simulation);
        // Stepping back and forward again must lead to the same position. StepToLastMove returns
        // true only if there was a move left to apply, hence false the second time.
        replayed.Simulation.StepToTurn(1);
        Assert.Equal(1, replayed.Simulation.LastTurnIndex);
        Assert.True(replayed.Simulation.StepToLastMove());
        Position.AssertSame(played.Simulation, replayed.Simulation);
        Assert.False(replayed.Simulation.StepToLastMove());
    }

    /// <summary>
    /// Each row holds a name, one change to the moves and the expected reason, where * stands for
    /// any text. A move's text lists tile ids with commas, a star for a tile already on the board,
    /// and the letter a blank stands for. Cutting "*," from EATING puts its A on the E at (8, 7).
    /// HOUSE from x = 12 fits three letters, as the last column is 14, so the fourth fails at 15.
    /// The null entry still counts towards the 4 moves of the game.
    /// </summary>
    public static readonly TheoryData<string, Action<List<MoveData?>>, string> Alterations = new()
    {
        { "checksum", moves => moves[1]!.BoardChecksum++, "Checksums do not match: *" },
        { "other tile of the rack", moves => moves[0]!.Text = Replaced(moves[0]!, 1, AnnsFirstA), "Checksums do not*" },
        {
            "tile of the other player",
            moves => moves[0]!.Text = Replaced(moves[0]!, 1, moves[1]!.Text!.Split(',')[1]),
            "Detected an invalid piece"
        },
        {
            "tile twice",
            moves => moves[0]!.Text = Replaced(moves[0]!, 1, moves[0]!.Text!.Split(',')[0]),
            "player doesn't have tile to play"
        },
        { "no number", moves => moves[0]!.Text = "1x,2,", "Detected an unsupported letter" },
        { "no text but a comma", moves => moves[0]!.Text = ",", "Detected an unsupported letter" },
        {
            "blank as another letter",
            moves => moves[3]!.Text = moves[3]!.Text!.Replace("o", "a"),
            "a blank stands for another letter*"
        },
        {
            "blank as no letter",
            moves => moves[3]!.Text = moves[3]!.Text!.Replace("o", "é"),
            "Detected an unsupported letter"
        },
        {
            "blank at the end",
            moves => moves[3]!.Text = moves[3]!.Text!.Split("o")[0],
            "Detected an unsupported letter"
        },
        { "star on an empty square", moves => moves[0]!.Text = "*," + moves[0]!.Text, "Connecting to existing tiles*" },
        {
            "tile on a tile",
            moves => (moves[1]!.FromY, moves[1]!.ToY, moves[1]!.Text) = (7, 12, moves[1]!.Text![2..]),
            "space on board is already occupied"
        },
        {
            "beyond the edge",
            moves => (moves[0]!.FromX, moves[0]!.ToX) = (12, 16),
            "placed a tile at (15, 7), off the board"
        },
        { "far off the board", moves => moves[0]!.FromX = int.MinValue, "placed a tile at *" },
        {
            "swap of a strange tile",
            moves => moves[2]!.Text = "99,",
            "Tile exchanged in swap move was not in the player's rack"
        },
        {
            "swap without tiles",
            moves => moves[2]!.Text = "",
            "Tile exchanged in swap move was not in the player's rack"
        },
        {
            "swap of a tile twice",
            moves => moves[2]!.Text += moves[2]!.Text,
            "Tile exchanged in swap move was not in the player's rack"
        },
        { "other player", moves => moves[1]!.UserId = Table.Ann, "User playing when it's not his turn" },
        { "out of order", moves => moves[1]!.MoveIndex = 2, "Move index is not in sequence" },
        { "missing move", moves => moves[2] = null, "Missing moves. Simulated 2 moves, but game has 4" },
    };

    [Theory]
    [MemberData(nameof(Alterations))]
    public void An_altered_record_is_out_of_sync_with_its_reason(
        string _,
        Action<List<MoveData?>> alter,
        string expectedReason
    )
    {
        // Every row gets a record of its own, so one change cannot leak into the next row.
        var record = FourMoves().Record;
        alter(record.Moves);

        var table = new Table(record);

        Assert.True(table.Simulation.IsOutOfSync);
        Assert.Equal(SimulationState.OutOfSync, table.Simulation.SimulationState);
        // Escape makes the whole reason literal, brackets included, and turns * into \*, which
        // then becomes the wildcard. The anchors make sure that nothing else stands before or
        // after.
        Assert.Matches("^" + Regex.Escape(expectedReason).Replace("\\*", ".*") + "$", table.OutOfSyncReason);
    }

    [Fact]
    public void Moves_that_arrive_later_are_added_to_the_position()
    {
        var played = FourMoves();
        // The same letters give the same deal, so moves from the other game fit this record. The
        // follower keeps reading this record, and each added move must carry it one step further.
        var record = Table.Dealt("HOUSEAA" + "EATINGZ" + "RRRRR" + "OZNNNNN").Record;
        var follower = new Table(record);

        foreach (var move in played.Record.Moves)
        {
            record.Moves.Add(move);
            Assert.True(follower.Simulation.StepToLastMove());
        }

        Position.AssertSame(played.Simulation, follower.Simulation);
    }

    [Fact]
    public void A_repaired_record_brings_the_game_back()
    {
        var played = FourMoves();
        var late = played.Record.Moves[2]!;
        played.Record.Moves[2] = null;
        var follower = new Table(played.Record).Simulation;
        Assert.True(follower.IsOutOfSync);

        // The follower is not built anew: filling the hole in its record is enough to bring it out
        // of its out-of-sync state.
        played.Record.Moves[2] = late;

        Assert.True(follower.StepToLastMove());
        Position.AssertSame(played.Simulation, follower);
    }

    [Fact]
    public void The_back_end_can_pass_for_a_player()
    {
        var record = Table.NewRecord();
        // Coordinates are left at their defaults, so the text alone marks this move as a pass.
        record.Moves.Add(
            new MoveData
            {
                UserId = Table.Ann,
                Text = "auto_pass",
                BoardChecksum = 1,
            }
        );

        Assert.Equal(MoveType.Pass, new Table(record).Simulation.LastMoveHistory?.MoveType);
    }

    [Fact]
    public void A_sticker_comes_with_its_move()
    {
        var table = Table.Dealt("HOUSEAA");
        var sticker = new Dictionary<string, string> { ["sticker_identifier"] = "owl" };
        var move = new GameSimulation.NormalMove(table.Stage("HOUSE", 7, 7), Table.Ann, sticker);
        move.Apply(table.Simulation);
        // The data is made after the move has been applied, and the sticker must survive the way
        // through it into a replay.
        table.Record.Moves.Add(move.CreateMoveData(table.Simulation));

        Assert.Equal("owl", new Table(table.Record).Simulation.LastMoveHistory?.StickerIdentifier);
    }

    [Fact]
    public void At_a_party_anybody_can_play()
    {
        var played = FourMoves().Record;
        // In a game for two, this same change ends in "User playing when it's not his turn".
        played.Moves[1]!.UserId = Table.Ann;
        // Seed and game data are taken over so that the deal stays the same and the moves still
        // find their tiles.
        var party = new GameRecord([Table.Ann, Table.Ben], Table.Ann)
        {
            RandomSeed = played.RandomSeed,
            GameData = played.GameData,
            IsParty = true,
        };
        party.Moves.AddRange(played.Moves);

        Assert.Null(new Table(party).OutOfSyncReason);
    }

    [Fact]
    public void Each_replayed_move_is_handed_out()
    {
        var table = FourMoves();
        var indexes = new List<int>();

        // A limit of -1 means all moves. The second call starts from move 0 again and stops after
        // two.
        table.Simulation.IterateOverMoves(move => indexes.Add(move.MoveIndex), maxMoves: -1);
        table.Simulation.IterateOverMoves(move => indexes.Add(move.MoveIndex), maxMoves: 2);

        Assert.Equal([0, 1, 2, 3, 0, 1], indexes);
    }

    private static string Replaced(MoveData move, int item, string tileId)
    {
        var items = move.Text!.Split(',');
        items[item] = tileId;
        return string.Join(',', items);
    }
}

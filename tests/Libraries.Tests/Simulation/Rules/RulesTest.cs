/*
 * Checks the rules of a game one by one: their order, how they end a game or name the winner, how
 * they fill the bag, and which moves they allow. A test writes RuleValues into a GameRecordData
 * and lets a Table build the simulation from it. Rules replaces the default rules of a game, while
 * ExtraRules adds to them, and several tests depend on that difference. Game state is read from
 * the simulation after some moves; move filters are asked directly, through Ask or a
 * SimulationMoveFilter, and answer for the turn at which they are asked.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Rules;
using Lexaloo.Simulation.Search;
using static Lexaloo.Simulation.Search.PossibleMoveFilter;

namespace Lexaloo.Tests.Simulation.Rules;

public class RulesTest
{
    [Fact]
    public void Rules_stand_in_the_order_in_which_they_are_asked()
    {
        var unknown = new GameRule();
        var blankCheck = new GameRule { BlankCheckRule = new RuleValues { InsertFirst = true } };
        var reveal = new GameRule { RevealRule = new RuleValues { InsertFirst = true } };

        // Rules left out and Rules left empty are different cases: the first brings the default
        // rules, the second leaves GameSpecRule alone.
        Assert.Equal(
            "RandomTileBagRule EmptyTileBagGameOverRule EveryonePassesGameOverRule GameSpecRule",
            RuleNames(new GameRecordData())
        );
        Assert.Equal("GameSpecRule", RuleNames(new GameRecordData { Rules = [] }));
        // A GameRule without values adds nothing. InsertFirst puts a rule at the front, and
        // ExtraRules come after Rules, so the reveal rule ends up ahead of the blank check.
        Assert.Equal(
            "Reveal BlankCheck GameSpecRule",
            RuleNames(new GameRecordData { Rules = [unknown, blankCheck], ExtraRules = [reveal] })
        );
    }

    [Fact]
    public void A_game_with_a_move_limit_waits_for_a_losing_player_to_buy_more()
    {
        var limit = new RuleValues { MoveCount = 3, GameOverDelay = 1 };
        var data = new GameRecordData { Rules = [new GameRule { MoveCountGameOverRule = limit }] };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", data: data);
        var simulation = table.Simulation;
        // Of three moves Ann, who begins, has one and Ben has two.
        Assert.Equal(1, simulation.GetRemainingMoveCount());
        table.Pass();
        table.Play("EATING", 7, 7);
        new GameSimulation.SwapPlusMove(simulation.GetLocalPlayerTileRack().Tiles.Take(1)).Apply(simulation);
        Assert.Equal(0, simulation.GetRemainingMoveCount());
        // Ann has no moves left and is behind, since only Ben has played a word. The delay of 1
        // keeps the game open at this point.
        table.Pass();

        Assert.False(simulation.IsGameOverState);
        // The limit is shared by both players, so two more moves give Ann one, and her count shows
        // 1 and not 2.
        simulation.IncrementGameOverMoveCount(2);
        Assert.Equal(1, simulation.GetRemainingMoveCount());
        simulation.IncrementGameOverMoveCount(-2);
        // Once the extra moves are taken back and the delay is 0, nothing holds up the end any
        // longer.
        simulation.SetGameOverDelay(0);
        Assert.True(simulation.IsGameOverState);
    }

    [Theory]
    [InlineData(11, 2)]
    [InlineData(22, 3)]
    public void Of_an_odd_number_of_moves_the_second_player_has_one_more(long localPlayer, int moves)
    {
        // Half of 5, rounded down, goes to the first player: 2 for Ann and 3 for Ben. The id comes
        // in as a long because an attribute takes only constants.
        var limit = new RuleValues { MoveCount = 5 };
        var record = new GameRecord([Table.Ann, Table.Ben], new HqxId(localPlayer))
        {
            GameData = new GameRecordData { ExtraRules = [new GameRule { MoveCountGameOverRule = limit }] },
        };

        Assert.Equal(moves, new Table(record).Simulation.GetRemainingMoveCount());
    }

    [Fact]
    public void Whoever_plays_alone_needs_no_more_moves_than_the_limit()
    {
        var limit = new RuleValues { MoveCount = 1, GameOverDelay = 1 };
        var deal = new RuleValues { Letters = ["H", "E"] };
        // Setting Rules drops the default rules, among them EmptyTileBagGameOverRule. HE uses up
        // both tiles of the deal, but the end can therefore come only from the move limit.
        var record = new GameRecord([Table.Ann], Table.Ann)
        {
            GameData = new GameRecordData
            {
                Rules = [new GameRule { FixedTileBagRule = deal }, new GameRule { MoveCountGameOverRule = limit }],
            },
        };
        var table = new Table(record);

        table.Play("HE", 7, 7);

        // The one move of the limit is Ann's, not split between two players, and the delay of 1
        // does not keep the game open here.
        Assert.True(table.Simulation.IsGameOverState);
    }

    [Fact]
    public void A_target_score_decides_who_wins()
    {
        var target = new GameRule { TargetScoreRule = new RuleValues { TargetScore = 10 } };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", data: new GameRecordData { Rules = [target] });

        // Until Ann reaches the target, Ben counts as the winner, even at 0 to 0.
        Assert.Equal(1, table.Simulation.WinningPlayerIndex);
        table.Play("HOUSE", 5, 7);
        table.Play("EATING", 9, 7, down: true);
        // HOUSE brought Ann exactly the 10 she needs. Reaching the target is enough, so Ben's
        // EATING does not take the win from her.
        Assert.Equal(0, table.Simulation.WinningPlayerIndex);
    }

    [Fact]
    public void A_fixed_sequence_is_dealt_again_by_every_replay_and_then_left_to_the_next_rule()
    {
        var data = new GameRecordData { Rules = [new GameRule { RandomTileBagRule = new RuleValues() }] };
        foreach (var language in (LocaleCode[])[LocaleCode.EN, LocaleCode.GB])
        {
            var table = Table.Dealt("?HZZ", data: data, language: language);
            var rack = table.Rack(0);

            // Of the two Zs the bag holds one; a blank stands in for the other.
            Assert.StartsWith("HZ0", rack);
            // The sequence is shorter than a rack; the random rule draws the tiles that are
            // missing to make seven.
            Assert.Equal(7, rack.Length);
            table.Simulation.Reset();
            // The whole rack has to come back, the randomly drawn tiles included. Otherwise a
            // replay would deal tiles that do not match the recorded moves.
            Assert.Equal(rack, table.Rack(0));
        }
    }

    [Fact]
    public void A_bag_without_end_is_refused()
    {
        var bag = new RuleValues { TileBagInfo = new Dictionary<string, int> { ["A"] = int.MaxValue } };
        var data = new GameRecordData { ExtraRules = [new GameRule { OverrideTileBagRule = bag }] };

        // The limit has to act before the tiles are made, as this bag would hold over two billion.
        // The refusal is reported through OutOfSyncReason and does not throw out of the
        // constructor.
        Assert.Equal(
            "Tile bag would hold more than 1000 tiles",
            new Table(Table.NewRecord(data: data)).OutOfSyncReason
        );
    }

    [Fact]
    public void Frozen_squares_are_closed_to_the_opponent_until_a_tile_lies_on_them()
    {
        // The freeze starts at turn index 1, Ben's first, and covers (5, 8) and (9, 8).
        var freeze = new RuleValues { TileFreezeInfo = [new TileFreeze(1, [5, 8], [9, 8])] };
        var data = new GameRecordData { NumTurns = 3, ExtraRules = [new GameRule { TileFreezeRule = freeze }] };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", data: data);
        var simulation = table.Simulation;
        var rule = simulation.GetRule<TileFreezeRule>()!;
        // Asks about a single square in row 8. The answer depends on the turn at which it is
        // called, since the rule looks at the simulation as it is then.
        Result AskFor(int x) => Ask(rule, simulation, new Coord(x, 8));

        Assert.Equal(Result.Valid, AskFor(5));
        table.Play("HOUSE", 5, 7);
        // It is Ben's turn now. Only the listed squares are closed, so (6, 8) stays open.
        Assert.Equal((Result.ErrorBadLocation, Result.Valid, 3), (AskFor(5), AskFor(6), rule.GetTurnsRemaining()));
        table.Pass();
        Assert.Equal(Result.Valid, AskFor(5));
        table.Pass();
        // The count falls from 3 to 2 over a full round, because only the turns of the frozen
        // player are counted; during Ann's turn in between the square was open.
        Assert.Equal((Result.ErrorBadLocation, 2), (AskFor(5), rule.GetTurnsRemaining()));
        // EATING starts on the E of HOUSE, so its A comes to lie on the frozen square (9, 8).
        table.Play("EATING", 9, 7, down: true);
        table.Pass();
        // It is Ben's turn again and (5, 8) is still empty, yet it is open: a tile on one of the
        // squares lifts the whole freeze.
        Assert.Equal((Result.Valid, 0), (AskFor(5), rule.GetTurnsRemaining()));

        // New data reaches the rule object already in hand. The freeze has to begin at a coming
        // turn, and its count starts again at 3.
        simulation.UpdateTileFreezeRuleData(
            new RuleValues { TileFreezeInfo = [new TileFreeze(simulation.LastTurnIndex + 1, [5, 8])] }
        );
        Assert.Equal(3, rule.GetTurnsRemaining());
    }

    [Fact]
    public void No_tile_lies_on_a_blocked_square()
    {
        var layout = new[] { new[] { 1, 0, 11 } };
        var blocker = new GameRule { CustomBoardBlockerRule = new RuleValues() };
        var data = new GameRecordData { Layout = layout, ExtraRules = [blocker] };
        // The board is a single row of three squares and the word list has only AH and AHA. AHA
        // would need the blocked square (2, 0), so AH from (0, 0) is the one move that fits.
        var table = new Table(Table.Dealt("AHA", data: data).Record, "AH", "AHA");
        var rule = table.Simulation.GetRule<CustomBoardBlockerRule>()!;

        Assert.Equal(Result.Valid, Ask(rule, table.Simulation, new Coord(0, 0), new Coord(1, 0)));
        Assert.Equal(Result.ErrorBadLocation, Ask(rule, table.Simulation, new Coord(1, 0), new Coord(2, 0)));
        var moves = new AllMovesCollector();
        table.Simulation.GetAllPossibleMoves(moves, player: 0);
        Assert.Equal(["AH"], moves.Moves.Select(move => move.LocalizedWord));
    }

    [Theory]
    [InlineData(7, 7, false, "CAT", Result.Valid)]
    [InlineData(7, 7, true, "CAT", Result.ErrorBadLocation)]
    [InlineData(7, 8, false, "CAT", Result.ErrorBadLocation)]
    [InlineData(7, 7, false, "AT", Result.ErrorTooShort)]
    [InlineData(7, 7, false, "CATS", Result.ErrorTooLong)]
    [InlineData(7, 7, false, "COT", Result.ErrorBadWord)]
    public void A_script_allows_its_own_move_alone(int col, int row, bool down, string word, Result expected)
    {
        // Col and Row are compared with PaddedCol and PaddedRow as they stand, so 7 here matches a
        // padded 7 without a shift.
        var script = new RuleValues
        {
            Word = "CAT",
            Col = 7,
            Row = 7,
            MoveIndex = 1,
        };
        var data = new GameRecordData { ExtraRules = [new GameRule { ScriptedMoveRule = script }] };
        var table = Table.Dealt("", data: data);
        var simulation = table.Simulation;
        var move = new PossibleMove
        {
            PaddedCol = col,
            PaddedRow = row,
            Down = down,
            Word = Dictionaries.Word(simulation.LocLanguage, word).Indexes!,
        };

        // MoveIndex 1 means the second move. Before the pass the script is not among the relevant
        // rules, so the filter has to be built after it.
        Assert.Empty(simulation.RelevantRules(SimulationRuleFeature.MoveFilter));
        table.Pass();
        var filter = new SimulationMoveFilter(simulation.RelevantRules(SimulationRuleFeature.MoveFilter));
        // Each refused case differs from the script in one point. Length is judged before letters:
        // AT is too short and CATS too long, and only COT, with the right length, is a bad word.
        Assert.Equal(expected, filter.IsPossibleMove(simulation, move, simulation.LocLanguage));
    }

    /// <summary>
    /// Takes the names from a simulation built for the data, so they show the order the game really
    /// uses and not the order in the record.
    /// </summary>
    private static string RuleNames(GameRecordData data)
    {
        var simulation = new Table(Table.NewRecord(data: data)).Simulation;
        return string.Join(' ', simulation.Game.GetGameRules(simulation).Select(rule => rule.GetGameRuleTypeName()));
    }

    /// <summary>
    /// Asks one rule about a move that consists of squares alone. The tiles are empty and there is
    /// no word, so this suits only rules that look at the location.
    /// </summary>
    private static Result Ask(SimulationRule rule, GameSimulation simulation, params Coord[] squares) =>
        rule.IsPossibleMove(
            simulation,
            new PossibleMove
            {
                TileMoves = [.. squares.Select(square => new TileMove(new GameboardTile(), square, -1))],
            },
            simulation.LocLanguage
        );
}

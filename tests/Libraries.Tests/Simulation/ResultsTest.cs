/*
 * Checks how games end, who wins and what the move history tells about turns. Endings come about
 * in two ways: by rules, which CheckAndMarkGameAsOver tests against the position, or by special
 * moves in the record, which a replay recognises by FromX. The first test joins the two, since the
 * move that reports the ending is added to the record and must give the same result when replayed.
 * The remaining tests read the history and state after each step, where power-up steps must not
 * pass for turns.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Simulation;

public class ResultsTest
{
    /// <summary>
    /// The order matters when both rules apply: the empty bag comes first, and it alone hands out
    /// the points left on the racks.
    /// </summary>
    private static readonly GameRule[] GameOverRules =
    [
        new() { EmptyTileBagGameOverRule = new RuleValues() },
        new() { EveryonePassesGameOverRule = new RuleValues() },
    ];

    [Fact]
    public void Whoever_goes_out_gains_what_the_other_has_left()
    {
        // Four tiles and racks of two leave the bag empty after the deal: Ann has H and E, Ben A
        // and Z.
        var bag = new Dictionary<string, int>
        {
            ["H"] = 1,
            ["E"] = 1,
            ["A"] = 1,
            ["Z"] = 1,
        };
        var data = new GameRecordData
        {
            Rules = [new GameRule { OverrideTileBagRule = new RuleValues { TileBagInfo = bag } }, .. GameOverRules],
            Layout = Enumerable.Range(1, 11).Select(y => y == 6 ? (int[])[0, 0, 0, 0, 0, 1] : new int[6]).ToArray(),
            RackSize = 2,
        };
        var table = Table.Dealt("HEAZ", data: data);
        table.Play("HE", 4, 5);
        // Now both rules would end the game; only the first one counts the tiles.
        table.Pass();
        table.Pass();
        table.Pass();

        // The dialog is due as soon as the game is over and until the record says that the player
        // has seen it.
        Assert.True(table.Simulation.ShouldShowEndOfGameDialog());
        Assert.True(table.Simulation.CheckAndMarkGameAsOver());
        table.Record.HasPlayerSeenGameOver = true;
        Assert.False(table.Simulation.ShouldShowEndOfGameDialog());

        // HE brings 4 + 1, and the A and Z that Ben still holds add 1 + 10. Ben has no points to
        // lose and stays at 0.
        Assert.Equal((4 + 1 + 11, 0), (table.Simulation.LocalPlayerScore, table.Simulation.OpponentScore));
        Assert.Equal(11, table.Simulation.GetStrandedTilePoints(table.Simulation.LocalPlayerIndex));
        Assert.Equal(GameOverReason.Win, table.Simulation.GameOverReason);

        table.Record.Moves.Add(table.Simulation.CreateGameOverMove());
        // FromX tells the kind of ending and ToX carries the 11 stranded points.
        Assert.Equal((100, 11), (table.Record.Moves[^1]!.FromX, table.Record.Moves[^1]!.ToX));
        var replayed = new Table(table.Record).Simulation;
        Assert.Equal(SimulationState.GameOver, replayed.SimulationState);
        // Still 4 + 1 + 11 = 16 after the replay, so the stranded points are added once and not
        // again by the final move.
        Assert.Equal(16, replayed.LocalPlayerScore);
    }

    [Fact]
    public void Three_turns_without_a_word_end_a_game_in_which_somebody_has_scored()
    {
        var table = Table.Dealt("HEAAAAA" + "EEEEEEE", data: new GameRecordData { Rules = GameOverRules });
        // Three passes are not enough here, since nobody has a point yet.
        table.Pass();
        table.Pass();
        table.Pass();
        Assert.False(table.Simulation.CheckAndMarkGameAsOver());

        table.Pass();
        table.Play("HE", 7, 7);
        table.Pass();
        // A swap counts as a turn without a word. With the pass before it that makes two, one
        // short of the limit.
        table.Swap(1);
        Assert.False(table.Simulation.CheckAndMarkGameAsOver());
        table.Pass();
        // Bought moves hold off the ending, even with three such turns in a row.
        table.Record.GameData.UsedDesperateBuy = true;
        Assert.False(table.Simulation.CheckAndMarkGameAsOver());
        table.Record.GameData.UsedDesperateBuy = false;
        Assert.True(table.Simulation.CheckAndMarkGameAsOver());

        // Both lose their racks, and nobody gains.
        Assert.Equal((0, 0), (table.Simulation.LocalPlayerScore, table.Simulation.OpponentScore));
        Assert.Equal(GameOverReason.Tie, table.Simulation.GameOverReason);
        // This ending has its own FromX, unlike the 100 of a player who went out.
        Assert.Equal(96, table.Simulation.CreateGameOverMove().FromX);
    }

    /// <summary>
    /// User 11 is the local player. FromX of 99 ends the game, and the other three coordinates tell
    /// a timeout, all 99, from a resignation, all 0.
    /// </summary>
    [Theory]
    [InlineData(11, 0, GameOverReason.YouResigned)]
    [InlineData(11, 99, GameOverReason.YouTimedOut)]
    [InlineData(22, 0, GameOverReason.TheyResigned)]
    [InlineData(22, 99, GameOverReason.TheyTimedOut)]
    public void A_resignation_ends_the_game_even_with_equal_scores(long user, int otherCoords, GameOverReason expected)
    {
        var record = Table.NewRecord();
        record.Moves.Add(
            new MoveData
            {
                UserId = new HqxId(user),
                FromX = 99,
                FromY = otherCoords,
                ToX = otherCoords,
                ToY = otherCoords,
            }
        );

        var simulation = new Table(record).Simulation;

        Assert.Equal(expected, simulation.GameOverReason);
        // The winner is the other player, at index 1 if user 11 gave up, although both scores are
        // 0.
        Assert.Equal(user == 11 ? 1 : 0, simulation.WinningPlayerIndex);
    }

    [Theory]
    [InlineData(11, GameOverReason.YouDeclined)]
    [InlineData(22, GameOverReason.TheyDeclined)]
    public void An_invitation_can_be_declined(long user, GameOverReason expected)
    {
        var record = Table.NewRecord();
        var move = new Table(record).Simulation.CreateDeclineInviteMove();
        Assert.Equal((97, 0, 1), (move.FromX, move.MoveIndex, move.BoardChecksum));

        // The user is replaced so that one way of making the move serves both sides.
        move.UserId = new HqxId(user);
        record.Moves.Add(move);

        Assert.Equal(expected, new Table(record).Simulation.GameOverReason);
    }

    [Fact]
    public void Moves_are_told_from_power_up_steps()
    {
        var table = Table.Dealt("HOUSEAA" + "EATINGZ");
        var simulation = table.Simulation;
        table.Play("HOUSE", 7, 7);
        var rack = simulation.GetTileRackForPlayer(0).Tiles;
        // A boost leaves no entry in the history, so the last move is still HOUSE.
        new GameSimulation.TileBoostMove(rack, BoostType.PostMovePowerfulTile).Apply(simulation);
        Assert.Equal(
            (MoveType.Play, MoveType.Play),
            (simulation.LastMoveHistory!.MoveType, simulation.LastTurnMoveHistory!.MoveType)
        );

        // A swap plus does get an entry, but it ends no turn, so the last turn remains HOUSE.
        new GameSimulation.SwapPlusMove(simulation.GetTileRackForPlayer(1).Tiles.Take(1)).Apply(simulation);
        Assert.Equal(
            (MoveType.SwapPlus, MoveType.Play),
            (simulation.LastMoveHistory!.MoveType, simulation.LastTurnMoveHistory!.MoveType)
        );

        table.Pass();
        // Ann now has HOUSE and this swap, two moves but one turn. Ben's steps do not count.
        new GameSimulation.SwapPlusMove(rack.Take(1)).Apply(simulation);
        Assert.Equal(
            (2, 1),
            (MoveUtils.GetLocalPlayerMoveCount(simulation), MoveUtils.GetLocalPlayerTurnCount(simulation))
        );
    }

    [Fact]
    public void A_word_of_the_opponent_is_new_until_it_was_seen()
    {
        var table = Table.Dealt("HOUSEAA" + "EATINGZ");
        table.Play("HOUSE", 7, 7);
        // The only word so far is the local player's own, which is never news to them.
        Assert.False(MoveUtils.HasUnSeenOpponentMove(table.Simulation));
        table.Play("EATING", 11, 7, down: true);

        Assert.True(MoveUtils.HasUnSeenOpponentMove(table.Simulation));
        // 1 is the index of EATING, so the mark has to reach the move itself.
        table.Record.LastSeenMoveIndex = 1;
        Assert.False(MoveUtils.HasUnSeenOpponentMove(table.Simulation));

        // The double word under the E of HOUSE, and the triple letter under the N of EATING.
        Assert.Equal(
            [1, 1],
            table.Simulation.MoveHistories.Select(move => MoveUtils.CountBonusTiles(table.Simulation, move))
        );
    }

    [Fact]
    public void The_state_tells_who_is_to_act()
    {
        var table = Table.Dealt("HOUSEAA" + "EATINGZ");
        var states = new List<SimulationState> { table.Simulation.SimulationState };
        table.Play("HOUSE", 7, 7);
        states.Add(table.Simulation.SimulationState);
        // Ben swaps within his turn, so the state must stay at OpponentsTurn until he passes.
        new GameSimulation.SwapPlusMove(table.Simulation.GetTileRackForPlayer(1).Tiles.Take(1)).Apply(table.Simulation);
        states.Add(table.Simulation.SimulationState);
        table.Pass();
        states.Add(table.Simulation.SimulationState);
        table.Resign();
        states.Add(table.Simulation.SimulationState);

        Assert.Equal(
            [
                SimulationState.PlayersTurn,
                SimulationState.OpponentsTurn,
                SimulationState.OpponentsTurn,
                SimulationState.PlayersTurn,
                SimulationState.GameOver,
            ],
            states
        );
    }
}

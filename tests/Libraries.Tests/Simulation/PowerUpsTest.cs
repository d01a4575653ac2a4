/*
 * Checks the steps a player can take besides a turn: swapping tiles without losing the turn, and
 * boosting tiles for a while. Each test applies steps to a live simulation, and most then build a
 * second one from the record and compare the two through Position.AssertSame. Steps applied
 * directly do not reach the record by themselves, so the tests put their data there by hand, in
 * the place where a replay looks for it. The fire tile test instead follows one tile from turn to
 * turn.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Simulation;

public class PowerUpsTest
{
    [Theory]
    [InlineData(LocaleCode.EN)]
    [InlineData(LocaleCode.GB)]
    public void A_swap_plus_keeps_the_turn_and_brings_the_racks_into_the_checksum(LocaleCode language)
    {
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", language: language);
        var simulation = table.Simulation;
        var before = simulation.BoardChecksum;
        // The first two tiles are H and O, so the rack must begin with USEAA afterwards, with the
        // new tiles behind.
        var step = new GameSimulation.SwapPlusMove(simulation.GetTileRackForPlayer(0).Tiles.Take(2));

        Assert.True(step.Apply(simulation));

        Assert.Equal((0, 1), (simulation.UserWhoseTurnItIs, simulation.PartialMoveCount));
        Assert.StartsWith("USEAA", table.Rack(0));
        Assert.NotEqual(before, simulation.BoardChecksum);

        // Known to the record first as a waiting step, then as one of the turn in progress, then as a part of the move.
        var data = step.CreatePartialMoveData(simulation, PartialMoveType.SwapPlus);
        data.Id = "5_0_0";
        table.Record.PendingPartialMoves.Add(new PendingPartialMove(0, data));
        Position.AssertSame(simulation, new Table(table.Record).Simulation);
        table.Record.PendingPartialMoves.Clear();
        table.Record.GameData.PartialMoves = [data];
        Position.AssertSame(simulation, new Table(table.Record).Simulation);
        Assert.True(simulation.IsSwapPlusUsedThisTurn);
        // One step is already in the game data. A pending one made with index 1 does not count for
        // this turn, but one made with 0 does, and being the second it counts as the supercharge.
        table.Record.PendingPartialMoves.Add(new PendingPartialMove(1, data));
        Assert.False(simulation.IsSwapPlusSuperchargeUsedThisTurn);
        table.Record.PendingPartialMoves.Add(new PendingPartialMove(0, data));
        Assert.True(simulation.IsSwapPlusSuperchargeUsedThisTurn);
        simulation.GetSwappedLettersCurrentMove(out var letters, out var superchargeLetters);
        Assert.Equal(("H,O,", ""), (letters, superchargeLetters));

        table.Record.PendingPartialMoves.Clear();
        table.Play("USE", 7, 7);
        // The step now belongs to the move that ended the turn, so a replay has to apply it before
        // USE.
        table.Record.Moves[0]!.Data!.PartialMoves = [data];
        var replayed = new Table(table.Record).Simulation;
        Position.AssertSame(simulation, replayed);
        Assert.True(replayed.StepToMove(0));
        // The step has a move index of its own but ends no turn, so after it no turn has been
        // completed and the turn index is still -1. USE is therefore move 1.
        Assert.Equal((0, -1), (replayed.LastMoveIndex, replayed.LastTurnIndex));
        Assert.True(replayed.StepToMove(1));
        Position.AssertSame(simulation, replayed);

        data.BoardChecksum++;
        Assert.StartsWith("Checksums do not match", new Table(table.Record).OutOfSyncReason);
        // The checksum is still wrong here, yet the unknown type is the reason given, so the type
        // is judged first.
        data.Type = "tile_from_the_future";
        Assert.EndsWith("not supported by this version of the game", new Table(table.Record).OutOfSyncReason);
    }

    [Fact]
    public void A_bag_with_too_few_tiles_swaps_as_many_as_it_has()
    {
        // Of 16 tiles, 14 are dealt, all of them A, which leaves just the two Bs to draw.
        var bag = new RuleValues
        {
            TileBagInfo = new Dictionary<string, int> { ["A"] = 14, ["B"] = 2 },
        };
        var data = new GameRecordData { ExtraRules = [new GameRule { OverrideTileBagRule = bag }] };
        var table = Table.Dealt("AAAAAAAAAAAAAA", data: data);

        // The third tile stays, but not its boost.
        table.Simulation.GetTileRackForPlayer(0).Tiles[2].AddScoreBoost(5);

        table.Swap(3);

        Assert.Equal("AAAAABB", table.Rack(0));
        // The history keeps the three tiles that were offered, though only two could be exchanged.
        Assert.Equal(3, table.Simulation.LastMoveHistory!.SwappedPieces.Count);
        Position.AssertSame(table.Simulation, new Table(table.Record).Simulation);
    }

    [Fact]
    public void A_boost_lasts_until_the_tile_is_played()
    {
        var data = new GameRecordData { TileBoostPowerupBonusAmount = 5 };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", data: data);
        var simulation = table.Simulation;
        var boost = new GameSimulation.TileBoostMove([simulation.GetTileRackForPlayer(0).Tiles[0]], BoostType.Powerup);
        boost.Apply(simulation);
        // The data is made before HOUSE is played, while the simulation still stands right after
        // the boost. It can be attached only later, because the move it belongs to does not exist
        // yet.
        var step = boost.CreateMoveData(simulation, PartialMoveType.TileBoostPowerup);
        step.Id = "5_0_0";

        Assert.Equal(10 + 5, table.Play("HOUSE", 5, 7).MoveScore);
        table.Record.Moves[0]!.Data!.PartialMoves = [step];

        Position.AssertSame(simulation, new Table(table.Record).Simulation);
    }

    /// <param name="isSwapped">Another one has taken its place on the rack, and its points.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fire_tile_burns_for_some_turns(bool isSwapped)
    {
        var superScore = new SuperScoreData { FireTile = new BonusTile(4, MaxTurnsBoosted: 2) };
        // All squares but the middle are left at 0, so no other bonus square takes part.
        var layout = Enumerable.Range(0, 15).Select(_ => new int[15]).ToArray();
        layout[7][7] = (int)BoardBonusTileType.BoardBonusMiddleClassic;
        var data = new GameRecordData { Layout = layout, VadevIdeveData = superScore };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", GameType.VadevIdeve, data);
        var simulation = table.Simulation;
        table.Play("HE", 7, 7);
        // HE has been played, so this is a tile Ann still holds while it is Ben's turn.
        var tile = simulation.GetTileRackForPlayer(0).Tiles[0];
        new GameSimulation.TileBoostMove([tile], BoostType.PostMoveFireTile).Apply(simulation);
        if (isSwapped)
        {
            // Ben passes first, so that the swap falls in Ann's turn.
            table.Pass();
            var swap = new GameSimulation.SwapPlusMove([tile]);
            swap.Apply(simulation);
            tile = swap.TilesSwappedIn[0];
            // The new tile takes over all 4 points and keeps them through three more passes; the
            // fourth puts the fire out.
            for (var turn = 0; turn < 4; turn++)
            {
                Assert.Equal(4, tile.LimitedBoostPoints);
                table.Pass();
            }
            Assert.Equal((0, false), (tile.LimitedBoostPoints, tile.FireTileBoostStep > GameboardTile.CooledStep));
            return;
        }

        var burning = new List<(int Points, int Step)>();
        for (var turn = 0; turn < 6; turn++)
        {
            burning.Add((tile.LimitedBoostPoints, tile.FireTileBoostStep));
            table.Pass();
            simulation.ValidateLimitedTurnMoves();
        }

        // Ben passes first, then the two take turns. The points last through Ann's first pass and
        // end with her second, the fourth in all, which matches MaxTurnsBoosted of 2. The step
        // runs on to 0 one pass after the points are gone.
        Assert.Equal([(4, 4), (4, 3), (4, 2), (4, 2), (0, 1), (0, 0)], burning);
    }
}

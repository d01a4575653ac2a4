/*
 * Checks GameboardState against a small dealt table: a test stages tiles, edits the racks or plays
 * a move, and then compares what the state shows with short strings of letters. The constructor
 * deals a fresh table for each test, and its record is shared by the state and by KeptMoves, so a
 * committed move can be counted in that record. Stage and IndexOf find a tile by its letter, while
 * RowOf turns rack positions back into text, with "_" for an empty slot and "*" for a blank. Tests
 * that need the opponent or another game type move the table itself and then look at the state
 * again.
 */
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Tests.Simulation;

namespace Lexaloo.Tests.Game;

public sealed class GameboardStateTest
{
    private static readonly Coord Center = new(7, 7);

    private readonly Table _table;
    private readonly GameboardState _state;

    // The first Z is the letter, the second a blank.
    public GameboardStateTest()
    {
        TestApp.NewProcess();
        _table = Table.Dealt("CATSZZE" + "DOGRULE" + "IN");
        // The fixed seed makes a shuffle come out alike in each run, which the test that expects a
        // changed rack depends on.
        _state = new GameboardState(
            _table.Simulation,
            new GameboardNavigationRouteParameters(_table.Record),
            new KeptMoves(_table.Record),
            haptics: null,
            new Random(1)
        );
    }

    private string Rack => RowOf(static state => state.RackPosition);
    private string SwapRack => RowOf(static state => state.SwapRackPosition);

    [Fact]
    public void Staged_tiles_are_checked_and_counted_and_announced_once()
    {
        var updates = new Heard<GameboardStagedMoveUpdatedEvent>();
        Stage("C", 6, 7);
        // The first check sees the new C and announces it; the second finds nothing moved since
        // and returns false.
        Assert.True(_state.CheckForStagedMoveChange(false));
        Assert.False(_state.CheckForStagedMoveChange(false));
        // C lies at (6, 7), so the centre at (7, 7) is still empty.
        Assert.Equal(StagedMoveState.ErrorCenterNotOccupied, updates.Events[^1].NewMoveInfo.State);
        Stage("A", 7, 7);
        Stage("T", 8, 7);
        Assert.Equal(StagedMoveState.ValidPlacement, _state.GetStagedMoveState());
        Assert.True(_state.GetStagedMoveScore() > 0);
        Assert.True(_state.IsBoardSpaceOccupied(Center));
        // C, A and T lie at x = 6, 7 and 8 of the same row, so the word through the centre covers
        // exactly these three places.
        Assert.Equal([new(6, 7), Center, new(8, 7)], _state.GetCoordsFormingWordAt(Center, isHorizontal: true));
        Assert.Equal("___SZ*E", Rack);
    }

    [Fact]
    public void A_played_word_goes_out_and_new_tiles_come()
    {
        var changes = new Heard<SimulationChangedEvent>();
        Stage("C", 6, 7);
        Stage("A", 7, 7);
        Stage("T", 8, 7);
        _state.PlayStagedMove();
        Assert.Equal(SimulationUpdateReason.PlayerMadeMove, changes.Events.Single().SimulationUpdateReason);
        Assert.Equal("SZ*EIN", Rack[..6]);
        Assert.Single(_table.Record.Moves);
        Assert.True(_state.Tiles.All(tile => tile.Value is { IsOnRack: true, LastAction: TileAction.Loaded }));
    }

    [Fact]
    public void A_hot_tile_is_cold_as_soon_as_its_owner_has_made_his_last_hot_move()
    {
        var layout = Enumerable.Range(0, 15).Select(static _ => new int[15]).ToArray();
        layout[7][7] = (int)BoardBonusTileType.BoardBonusMiddleClassic;
        // The fire tile is worth 4 points and stays hot for one turn of its owner, so a single
        // further move must cool it.
        var data = new GameRecordData
        {
            Layout = layout,
            VadevIdeveData = new SuperScoreData { FireTile = new(4, MaxTurnsBoosted: 1) },
        };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", GameType.VadevIdeve, data);
        table.Play("HE", 7, 7);
        var tile = table.Simulation.GetTileRackForPlayer(0).Tiles[0];
        // The boost is applied to the simulation directly, because KeptMoves refuses to commit a
        // boost move.
        new GameSimulation.TileBoostMove([tile], BoostType.PostMoveFireTile).Apply(table.Simulation);
        // The opponent passes, which gives the turn back to the owner of the hot tile before the
        // state is built.
        table.Pass();
        var state = new GameboardState(
            table.Simulation,
            new GameboardNavigationRouteParameters(table.Record),
            new KeptMoves(table.Record),
            haptics: null,
            new Random(1)
        );
        Assert.Equal(4, tile.LimitedBoostPoints);
        state.PlayPassMove();
        // The points fall from 4 to 0 with the owner's own pass, before the opponent has moved
        // again.
        Assert.Equal((0, GameboardTile.CooledStep), (tile.LimitedBoostPoints, tile.FireTileBoostStep));
    }

    [Fact]
    public void What_the_game_refuses_changes_nothing()
    {
        // No tile is staged, so there is nothing that could be played: the record stays empty and
        // the rack keeps its order.
        _state.PlayStagedMove();
        Assert.Empty(_table.Record.Moves);
        Assert.Equal("CATSZ*E", Rack);
    }

    [Fact]
    public void Tiles_come_back_before_the_rack_is_mixed_and_blanks_lose_their_letter()
    {
        var recalls = new Heard<GameBoardTilesRecalledEvent>();
        Stage("*", 7, 7);
        // Tile 5 is the blank, as tiles are numbered in the order they were dealt. It has to lie
        // on the board before it is given a letter here.
        _state.UpdateBlankTileWithSelectedTile(5, _table.Simulation.LocLanguage.GetLetterByText("Q").WordIndex);
        Stage("C", 6, 7);
        _state.ShuffleOrRecallTiles();
        Assert.Equal(new GameBoardTilesRecalledEvent(2, true), recalls.Events.Single());
        Assert.Equal("CATSZ*E", Rack);
        // The first call found two tiles on the board and fetched them back to their old slots;
        // this one finds none there and mixes the rack.
        _state.ShuffleOrRecallTiles();
        Assert.NotEqual("CATSZ*E", Rack);
        // Sorted by character, "*" comes before the capitals, so this shows that mixing has
        // neither lost nor doubled a tile.
        Assert.Equal("*ACESTZ", string.Concat(Rack.Order()));
    }

    [Theory]
    // The player carries the E over the rack: the others close its gap.
    [InlineData("E", 2, "CAETSZ*")]
    [InlineData("C", 6, "ATSZ*EC")]
    [InlineData("S", 3, "CATSZ*E")]
    public void Others_make_room_for_a_tile_over_the_rack(string letter, int slot, string rack)
    {
        // Carrying E from slot 6 to slot 2 pushes T, S, Z and the blank one slot to the right.
        // Carrying C from slot 0 to slot 6 pulls the six others to the left, and S over its own
        // slot 3 moves nothing.
        _state.EnsureRackSlotForTile(slot, IndexOf(letter), isSwapRack: false, isDropping: false);
        Assert.Equal(rack, Rack);
    }

    [Fact]
    public void A_tile_from_the_board_takes_its_slot_when_it_is_dropped()
    {
        Stage("A", 0, 0);
        Stage("*", 1, 0);
        // The rack reads "C_TSZ_E" before this. S and Z move right into the gap at slot 5 to free
        // slot 3, but A stays on the board because it is not dropped yet.
        _state.EnsureRackSlotForTile(3, IndexOf("A"), isSwapRack: false, isDropping: false);
        Assert.Equal("C_T_SZE", Rack);
        _state.EnsureRackSlotForTile(3, 1, isSwapRack: false, isDropping: true);
        Assert.Equal("C_TASZE", Rack);
    }

    [Fact]
    public void Tiles_are_swapped_from_their_own_rack()
    {
        // Tiles 1 and 3 are A and S. With no slot given they take the first free ones of the swap
        // rack, and their old slots stay empty.
        _state.MoveTileToRack(1, isSwapRack: true, slotIndex: null, TileAction.Shifted);
        _state.MoveTileToRack(3, isSwapRack: true, slotIndex: null, TileAction.Shifted);
        Assert.Equal(("C_T_Z*E", "AS_____"), (Rack, SwapRack));
        _state.PlaySwapMove(_state.GetTilesOnSwapRack());
        Assert.Equal("_______", SwapRack);
        Assert.DoesNotContain('A', Rack);
        Assert.Single(_table.Record.Moves);
    }

    [Theory]
    [InlineData("EAST", "EASTCZ*")]
    [InlineData("east", "EASTCZ*")]
    [InlineData("SQTS", "STCAZ*E")]
    [InlineData("", "CATSZ*E")]
    public void The_first_rack_can_show_a_word(string word, string rack)
    {
        // Tiles that spell the word come first, whatever its case, and the rest follow in their
        // old order. For "SQTS" the missing Q and the second S are skipped and the blank replaces
        // neither, which gives S, T and then C, A, Z, *, E.
        _state.ReloadRackSorted(word);
        Assert.Equal(rack, Rack);
    }

    [Fact]
    public void The_opponents_move_sends_staged_tiles_back()
    {
        Stage("C", 6, 7);
        Stage("A", 7, 7);
        Stage("T", 8, 7);
        _state.PlayStagedMove();
        Stage("S", 9, 7);
        // The listener starts after the player's own move, so the single event it hears is that of
        // the opponent.
        var changes = new Heard<SimulationChangedEvent>();
        _table.Play("DOG", 6, 8);
        // The table has moved on without the state; this call makes it catch up and recall the S.
        _state.OnGameChanged();
        Assert.False(_state.IsMoveStaged);
        Assert.Equal(SimulationUpdateReason.OpponentMadeMove, changes.Events.Single().SimulationUpdateReason);
    }

    [Fact]
    public void Resigning_lets_all_tiles_fall()
    {
        Assert.True(_state.PlayResignMove());
        Assert.True(_state.Tiles.All(tile => tile.Value.LastAction == TileAction.Resigned));
        Assert.True(_table.Simulation.IsGameOver);
    }

    private void Stage(string letter, int x, int y) =>
        _state.MoveTileToBoard(IndexOf(letter), new Coord(x, y), autoZoomInGameboardPos: false);

    /// <summary>
    /// Gives the first match, or -1 if no tile shows the letter. A blank is found by "*", so "Z"
    /// means the real Z.
    /// </summary>
    private int IndexOf(string letter) => Array.FindIndex(_state.Tiles, tile => LetterOf(tile.Value) == letter);

    /// <summary>
    /// Looks for a tile in each slot from left to right. A tile without a place in the chosen rack
    /// has null there, which equals no slot number, so it is left out and its old slot shows "_".
    /// </summary>
    private string RowOf(Func<TileState, int?> slot) =>
        string.Concat(
            Enumerable
                .Range(0, GameboardState.TileCount)
                .Select(place =>
                    Array.Find(_state.Tiles, tile => slot(tile.Value) == place) is { } tile ? LetterOf(tile.Value) : "_"
                )
        );

    /// <summary>
    /// The blank is tested before the letter, so it shows as "*" even after a letter was chosen for
    /// it.
    /// </summary>
    private string LetterOf(TileState state) =>
        state.Tile is not { } tile ? "_"
        : tile.IsBlankTile ? "*"
        : _table.Simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)!.Text;
}

/*
 * Checks the rack: finding and removing tiles, cloning, and when two tiles are equal. A tile with
 * 0 points counts as a blank, which is why the points decide whether its letter matters.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation.Board;

public class LetterBagStateTest
{
    private static readonly LocLanguage English = Dictionaries.Language(LocaleCode.EN);

    [Theory]
    [InlineData("?XYE", 'E', 3)] // the letter itself, though a blank comes first
    [InlineData("XY?E", 'Z', 2)]
    [InlineData("XYE", 'Z', -1)]
    public void A_blank_stands_for_a_letter_that_is_missing(string rack, char letter, int index) =>
        Assert.Equal(index, BoardAndRack.RackOf(rack, English).FindTileIndexByLetterIndex((byte)letter));

    /// <summary>
    /// The rack holds ids 0, 1 and 2. With 5 added, the scores are 6, 6 and 9; removal by id sets
    /// tile 1 back to 1, while removal by letter takes the first A left and leaves its 6. Only B
    /// remains, so id 1 and index 1 both find nothing.
    /// </summary>
    [Fact]
    public void A_tile_taken_by_its_id_loses_its_boosts_and_one_taken_by_its_letter_keeps_them()
    {
        var rack = BoardAndRack.RackOf("AAB", English);
        var tiles = rack.Tiles.ToList();
        tiles.ForEach(tile => tile.AddScoreBoost(5));

        Assert.True(rack.RemoveTile(1));
        Assert.Same(tiles[0], rack.RemoveTileByLetterIndex((byte)'A'));
        Assert.False(rack.RemoveTile(1));
        Assert.False(rack.RemoveTileAtIndex(1));

        Assert.Equal([6, 1, 9], tiles.Select(tile => tile.Score));
        Assert.Equal([tiles[2]], rack.Tiles);
    }

    /// <summary>
    /// The clone's A has its plain score and no boosts although the original was boosted first, and
    /// giving the clone's blank a letter does not reach the original.
    /// </summary>
    [Fact]
    public void A_clone_has_tiles_of_its_own()
    {
        var rack = BoardAndRack.RackOf("A?", English);
        rack.Tiles[0].AddLimitedScoreBoost(5);

        var clone = rack.Clone();
        clone.Tiles[1].LetterIndex = (byte)'E';

        Assert.Equal(("A0", 1, 0), (rack.GetDebugString(), clone.Tiles[0].Score, clone.Tiles[0].NumTimesBoosted));
    }

    [Fact]
    public void Blanks_are_equal_whatever_they_stand_for()
    {
        Assert.Equal(new GameboardTile(3, 65, 0), new GameboardTile(3, 66, 0));
        Assert.NotEqual(new GameboardTile(3, 65, 1), new GameboardTile(3, 66, 1));
        Assert.NotEqual(new GameboardTile(3, 65, 1), new GameboardTile(3, 65, 0));
        Assert.NotEqual(new GameboardTile(3, 65, 1), new GameboardTile(4, 65, 1));
    }
}

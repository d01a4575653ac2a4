/*
 * Pins the board checksum for a board with a single tile in its corner, where id -1 stands for no
 * tile.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests.Simulation;

/// <summary>The server stores these numbers; they may never change.</summary>
public class ChecksumTest
{
    /// <summary>
    /// Classic counts a British tile by its British number, 23 for 5, but FastPlay keeps the 5. In
    /// the last row the inverted mask is -33554432, and combining it with 5 gives -33554427.
    /// </summary>
    [Theory]
    [InlineData(GameType.Classic, LocaleCode.EN, -1, 1)]
    [InlineData(GameType.FastPlay, LocaleCode.EN, -1, (1 << 25) - 1)]
    [InlineData(GameType.Classic, LocaleCode.EN, 5, -5)]
    [InlineData(GameType.Classic, LocaleCode.EN, 0, -1)]
    // The American tile 5 is the British tile 23.
    [InlineData(GameType.Classic, LocaleCode.GB, 5, -23)]
    [InlineData(GameType.FastPlay, LocaleCode.GB, 5, ~((1 << 25) - 1) ^ 5)]
    public void A_board_with_one_tile_at_most(GameType gameType, LocaleCode language, int tileId, int expected)
    {
        var simulation = new Table(Table.NewRecord(gameType, language: language)).Simulation;
        simulation.BoardState.SetTile(new TileMove(new GameboardTile(tileId, 65, 1), new Coord(0, 0), 0));

        Assert.Equal(expected, simulation.CalculateChecksum());
    }
}

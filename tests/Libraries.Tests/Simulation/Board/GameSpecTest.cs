/*
 * Checks the boards built into the game modes: size, number of bonus squares, central start and
 * symmetry. The spec is one shared instance per mode, so callers must not change it.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Tests.Simulation.Board;

public class GameSpecTest
{
    [Theory]
    [InlineData(GameType.OneWord, 15, 61)]
    [InlineData(GameType.SoloSeries, 11, 37)]
    [InlineData(GameType.VadevIdeve, 13, 0)]
    public void Built_in_boards_are_symmetric_and_shared(GameType gameType, int size, int bonusTiles)
    {
        var spec = GameSpecUtils.GetDefaultGameSpec(gameType)!;

        Assert.Equal((size, size, bonusTiles), (spec.Width, spec.Height, spec.BonusTilesData.Count));
        Assert.Equal(new Coord(size / 2, size / 2), spec.StartingCoord);
        Assert.Same(spec, GameSpecUtils.GetDefaultGameSpec(gameType));
        var all = spec.GetBonusTiles();
        Assert.Equal(size * size, all.Count);
        // Equality under swapping x and y and under mirroring x covers all eight symmetries of a
        // square. GetBonusTiles has an entry for every square, even for VadevIdeve, whose
        // BonusTilesData is empty.
        Assert.All(all, square =>
        {
            Assert.Equal(square.Value, all[new Coord(square.Key.Y, square.Key.X)]);
            Assert.Equal(square.Value, all[new Coord(size - 1 - square.Key.X, square.Key.Y)]);
        });
    }

    [Fact]
    public void Some_modes_have_no_board_of_their_own() =>
        Assert.Null(GameSpecUtils.GetDefaultGameSpec(GameType.WordWheel));
}

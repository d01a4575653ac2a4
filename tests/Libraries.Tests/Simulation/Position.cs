using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Tests.Simulation;

/// <summary>Everything that two devices must agree on after each step of a game.</summary>
internal static class Position
{
    public static void AssertSame(GameSimulation expected, GameSimulation actual)
    {
        Assert.False(actual.IsOutOfSync);
        Assert.Equal(expected.BoardChecksum, actual.BoardChecksum);
        AssertSame(expected.BoardState.State, actual.BoardState.State);
        AssertSame(expected.RemainingTileBag.Tiles, actual.RemainingTileBag.Tiles);
        for (var player = 0; player < expected.PlayerCount; player++)
        {
            Assert.Equal(expected.GetScoreForPlayer(player), actual.GetScoreForPlayer(player));
            AssertSame(expected.GetTileRackForPlayer(player).Tiles, actual.GetTileRackForPlayer(player).Tiles);
        }
    }

    // The letters too, though two blanks are equal whatever they stand for.
    private static void AssertSame(IReadOnlyList<GameboardTile> expected, IReadOnlyList<GameboardTile> actual)
    {
        Assert.Equal(expected, actual);
        Assert.Equal(expected.Select(tile => tile.LetterIndex), actual.Select(tile => tile.LetterIndex));
    }
}

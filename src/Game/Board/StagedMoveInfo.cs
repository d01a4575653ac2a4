using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>What the player has laid out on the board, and whether it may be played.</summary>
public readonly record struct StagedMoveInfo(
    IReadOnlyList<TileMove> StagedMove,
    StagedMoveState State,
    int InvalidWordsCount
)
{
    public static StagedMoveInfo None { get; } = new([], StagedMoveState.ErrorNoTilesPlayed, 0);
}

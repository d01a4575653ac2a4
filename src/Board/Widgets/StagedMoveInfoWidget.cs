using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>Whether the words of staged tiles count, and the square at which that stands.</summary>
public sealed record StagedMoveInfoWidget(bool Enabled, Coord Coord, bool Valid, IReadOnlyList<string> Words)
{
    public static StagedMoveInfoWidget None { get; } = new(false, default, false, []);
}

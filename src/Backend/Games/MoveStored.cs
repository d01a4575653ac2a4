using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Backend;

/// <summary>A player has made a whole move. Who refuses undoes it.</summary>
/// <param name="Facts">Its words, tiles and points, as the simulation has them.</param>
/// <param name="Squares">The squares with a bonus that it has covered.</param>
/// <param name="IsLast">Nobody can move any more.</param>
internal sealed record MoveStored(
    StoredGame Game,
    HqxId Player,
    MoveData Move,
    MoveHistory Facts,
    IReadOnlyList<BoardBonusTileType> Squares,
    bool IsLast
);

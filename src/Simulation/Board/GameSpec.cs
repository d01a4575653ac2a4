namespace Lexaloo.Simulation.Board;

/// <summary>The board that a game is played on. It never changes, so that all games may share it.</summary>
/// <param name="bonusTilesData">The squares that are not plain.</param>
public sealed class GameSpec(
    int width,
    int height,
    Coord startingCoord,
    int rackSize,
    IReadOnlyDictionary<Coord, BoardBonusTileType> bonusTilesData
)
{
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>The first move must cover this square.</summary>
    public Coord StartingCoord { get; } = startingCoord;

    /// <summary>A rack is refilled to this many tiles.</summary>
    public int RackSize { get; } = rackSize;

    public IReadOnlyDictionary<Coord, BoardBonusTileType> BonusTilesData { get; } = bonusTilesData;
}

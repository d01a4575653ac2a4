/*
 * Answers what kind a square is from a spec that may list only its special squares. A spec with an
 * entry for each square is returned as it is; otherwise a new dictionary is filled by index, row
 * by row.
 */
namespace Lexaloo.Simulation.Board;

public static class BoardSpecExtensions
{
    /// <summary>The kind of every square, plain ones included.</summary>
    public static IReadOnlyDictionary<Coord, BoardBonusTileType> GetBonusTiles(this GameSpec gameSpec) =>
        gameSpec.BonusTilesData.Count == gameSpec.Width * gameSpec.Height
            ? gameSpec.BonusTilesData
            : Enumerable
                .Range(0, gameSpec.Width * gameSpec.Height)
                .Select(index => GameboardUtils.CoordFromIndex(index, gameSpec.Width))
                .ToDictionary(coord => coord, gameSpec.GetBonusTileTypeAtCoord);

    /// <summary>
    /// A coordinate off the board also counts as plain.
    /// </summary>
    public static BoardBonusTileType GetBonusTileTypeAtCoord(this GameSpec gameSpec, Coord coord) =>
        gameSpec.BonusTilesData.GetValueOrDefault(coord, BoardBonusTileType.BoardBonusNone);
}

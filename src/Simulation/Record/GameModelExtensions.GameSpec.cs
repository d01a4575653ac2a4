using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Record;

public static partial class GameModelExtensions
{
    private const int MaxDimension = 15;

    /// <summary>The spec of the game's own board; null without one, or when it is unusable.</summary>
    public static GameSpec? GetGameSpec(this IGameModel game, GameSimulation simulation)
    {
        if (game.GameData is not { Board.Layout: { } layout } gameData)
            return null;
        if (ValidateBoardLayout(layout, out var startingCoord, out var failReason))
            return BuildGameSpec(layout, gameData.RackSize, startingCoord);
        simulation.LogError("ValidateBoardLayout failed: {0}", failReason);
        return null;
    }

    public static bool ValidateBoardLayout(int[][] boardLayout, out Coord startingCoord, out string failReason)
    {
        failReason = FindFault(boardLayout, out startingCoord) ?? "";
        return failReason.Length == 0;
    }

    public static GameSpec BuildGameSpec(int[][] boardLayout, int rackSize, Coord startingCoord) =>
        new(boardLayout[0].Length, boardLayout.Length, startingCoord, rackSize, GetBonusTilesData(boardLayout));

    private static Dictionary<Coord, BoardBonusTileType> GetBonusTilesData(int[][] layout) =>
        (
            from y in Enumerable.Range(0, layout.Length)
            from x in Enumerable.Range(0, layout[y].Length)
            where layout[y][x] > 0
            select (Coord: new Coord(x, y), Type: (BoardBonusTileType)layout[y][x])
        ).ToDictionary(square => square.Coord, square => square.Type);

    private static string? FindFault(int[][] layout, out Coord startingCoord)
    {
        startingCoord = default;
        if (layout is [] or [null or [], ..])
            return "board Height or Width is less than or equal to zero";
        var width = layout[0].Length;
        if (layout.Length > MaxDimension || width > MaxDimension)
            return "board Height or Width exceeds max dimensions";
        if (Array.Exists(layout, row => row?.Length != width))
            return "board rows have uneven width";

        var foundStart = false;
        for (var y = 0; y < layout.Length; y++)
        for (var x = 0; x < width; x++)
        {
            var type = (BoardBonusTileType)layout[y][x];
            if (!Enum.IsDefined(type))
                return "board contains invalid tile type";
            if (type is not (BoardBonusTileType.BoardBonusMiddleClassic or BoardBonusTileType.BoardBonusMiddleFast))
                continue;
            if (foundStart)
                return "board has multiple start spaces";
            foundStart = true;
            startingCoord = new Coord(x, y);
        }
        return foundStart ? null : "board does not contain a start space";
    }
}

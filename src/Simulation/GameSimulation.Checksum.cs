using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    // From this version of a game on, its racks take part in the checksum.
    private const int TileSwapPlusVersion = 1;

    /// <summary>The checksum of the current position, as every device and the server compute it.</summary>
    public int CalculateChecksum()
    {
        var mapsBritishTiles = MapsBritishTiles;
        var checksum = 0;
        var bit = 0;
        for (var y = 0; y < GameSpec.Width; y++)
        for (var x = 0; x < GameSpec.Height; x++)
            Add(GetTileIdOnBoard(new Coord(x, y)));
        if (_gameModeVersion < TileSwapPlusVersion)
            return checksum;

        bit = 0;
        for (var player = 0; player < PlayerCount; player++)
            foreach (var tile in _tileRackForPlayers[player].Tiles)
                Add(tile.TileBagIndex);
        return checksum;

        void Add(int tileId)
        {
            if (mapsBritishTiles)
                tileId = MoveUtils.ConvertUSToGBIndex(tileId);
            if (tileId != 0)
                checksum ^= (1 << bit) ^ tileId;
            bit = (bit + 1) % 32;
        }
    }

    /// <summary>A finished game matches whatever its record says.</summary>
    public bool ChecksumMatches(int checksum) =>
        Game.SimulationType == SimulationType.MockWordWheel || IsGameOver || checksum == BoardChecksum;

    // -1 on an empty square and off the board, which a board that is not square asks for.
    private int GetTileIdOnBoard(Coord coord) =>
        GameboardUtils.IsValidCoord(coord, BoardState.Width, BoardState.Height)
            ? BoardState.State[coord.ToIndex(BoardState.Width)].TileBagIndex
            : -1;
}

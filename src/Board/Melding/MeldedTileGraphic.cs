using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The tiles that one player has played, grown together with each other and with those of the other player.</summary>
public sealed class MeldedTileGraphic : BaseMeldedGraphic
{
    public const int ShowAllMoves = int.MaxValue;

    private GameboardTile[] _gameBoardTiles = [];
    private int _columns;
    private HqxId _userId;
    private int _throughMove = ShowAllMoves;

    /// <summary>None before anything was shown.</summary>
    public GameboardTileset? Tileset { get; private set; }

    /// <param name="tiles">Row by row from the upper left.</param>
    /// <param name="through">What was played later isn't shown.</param>
    public void SetGameBoardState(
        int rows,
        int cols,
        GameboardTile[] tiles,
        HqxId userId,
        GameboardTileset tileset,
        int through = ShowAllMoves
    )
    {
        SetSize(rows, cols);
        (_gameBoardTiles, _columns, _userId, _throughMove) = (tiles, cols, userId, through);
        SetTileset(tileset);
        MarkAsDirty();
    }

    public void SetTileset(GameboardTileset tileset)
    {
        if (Tileset == tileset || Material is not { } material)
            return;
        Tileset = tileset;
        material.Set("_GrayScaleRange", tileset.GrayscaleRange);
        material.Set("_LightColor", tileset.LightColor);
        material.Set("_MidColor", tileset.MidColor);
        material.Set("_DarkColor", tileset.DarkColor);
        UpdatePatternTexture(tileset.MeldPattern);
    }

    protected override bool IsOccupied(int x, int y) =>
        IsOccupiedByAnybody(x, y) && _gameBoardTiles[x + y * _columns].UserId == _userId;

    protected override BoardNeighborFlags GetNeighborInfoForAll(int x, int y) =>
        GetNeighborInfo(x, y, IsOccupiedByAnybody);

    private bool IsOccupiedByAnybody(int x, int y) =>
        IsOnGrid(x, y)
        && _gameBoardTiles[x + y * _columns] is { IsOccupied: true } tile
        && tile.RoundPlayed <= _throughMove;
}

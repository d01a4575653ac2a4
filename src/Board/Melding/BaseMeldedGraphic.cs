using System.Numerics;

namespace Lexaloo.Board;

/// <summary>
/// Draws occupied squares of a grid as one shape whose outline runs around neighbours, put together from quarters of
/// squares out of an atlas of grey pieces. Its material gives them their colours.
/// </summary>
public abstract class BaseMeldedGraphic : Graphic
{
    private readonly Dictionary<string, Area> _cachedUVs = [];
    private Texture? _atlasTexture;
    private int _numRows;
    private int _numCols;

    [Set]
    public SpriteAtlas? Atlas { get; set; }

    /// <summary>Ends the name of each piece.</summary>
    [Set]
    public string SpriteNameSuffix { get; set; } = "";

    public override Texture? MainTexture => _atlasTexture;

    public void SetSize(int rows, int cols) => (_numRows, _numCols) = (rows, cols);

    public void MarkAsDirty() => MarkAll();

    public void UpdatePatternTexture(Texture? texture) => Material?.Set("_PatternTex", texture);

    /// <summary>Takes over the graphic's own colour, for as long as that changes.</summary>
    public void UpdateColor() => Material?.Set("_Color", Color);

    protected abstract bool IsOccupied(int x, int y);

    /// <summary>The neighbours around which the outline runs, whoever draws them.</summary>
    protected abstract BoardNeighborFlags GetNeighborInfoForAll(int x, int y);

    protected BoardNeighborFlags GetNeighborInfo(int x, int y, Func<int, int, bool> isOccupied)
    {
        var found = BoardNeighborFlags.None;
        // The flags count from the lower right to the upper left.
        var flag = 1;
        for (var row = y + 1; row >= y - 1; row--)
        for (var column = x + 1; column >= x - 1; column--)
        {
            if (row == y && column == x)
                continue;
            if (IsOnGrid(column, row) && isOccupied(column, row))
                found |= (BoardNeighborFlags)flag;
            flag <<= 1;
        }
        return found;
    }

    protected bool IsOnGrid(int x, int y) => x >= 0 && x < _numCols && y >= 0 && y < _numRows;

    protected override void OnCreated()
    {
        if (Atlas?.Find("open_gs" + SpriteNameSuffix) is { } open)
            _atlasTexture = open.Texture;
        else
            HostLog.Error($"{Object.Path} has no atlas with the pieces of tiles", this);
        Material = Material?.Copy();
    }

    protected override void OnBoxChanged()
    {
        base.OnBoxChanged();
        MarkMaterial();
    }

    protected override void Build(MeshBuilder mesh)
    {
        if (_numCols < 1 || _numRows < 1 || _atlasTexture is null)
            return;
        var area = Box!.Area;
        var cell = MathF.Min(area.Width / _numCols, area.Height / _numRows);
        for (var x = 0; x < _numCols; x++)
        for (var y = 0; y < _numRows; y++)
            AddSquare(mesh, x, y, area.Corner + new Vector2(x, _numRows - 1 - y) * cell, cell);
    }

    private void AddSquare(MeshBuilder mesh, int x, int y, Vector2 corner, float cell)
    {
        var all = GetNeighborInfoForAll(x, y);
        var isOccupied = IsOccupied(x, y);
        var own = isOccupied ? default : GetNeighborInfo(x, y, IsOccupied);
        // Somebody else's tile has no corners to fill.
        if (!isOccupied && GetNeighborInfoForAll(x, y + 1).HasFlag(BoardNeighborFlags.Top))
            return;
        foreach (var quarter in MeldQuarter.All)
        {
            if ((isOccupied ? quarter.PieceFor(all) : quarter.FillFor(all, own)) is { } piece)
                AddQuarter(mesh, corner + quarter.Place * cell, cell / 2, UvOf(piece), quarter.Place);
        }
    }

    private void AddQuarter(MeshBuilder mesh, Vector2 corner, float size, Area uv, Vector2 place)
    {
        var first = mesh.VertexCount;
        ReadOnlySpan<Vector2> corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        foreach (var at in corners)
            mesh.AddVertex(new(new(corner + at * size, 0), Color, uv.Corner + at * uv.Size, place + at / 2));
        mesh.AddTriangle(first, first + 2, first + 1);
        mesh.AddTriangle(first + 3, first + 2, first);
    }

    private Area UvOf(string piece)
    {
        if (_cachedUVs.TryGetValue(piece, out var known))
            return known;
        var size = new Vector2(_atlasTexture!.Width, _atlasTexture.Height);
        var source = Atlas!.Find(piece + SpriteNameSuffix)?.Source ?? default;
        return _cachedUVs[piece] = new(source.Corner / size, source.Size / size);
    }
}

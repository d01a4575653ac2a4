using System.Numerics;
using Lightbox;

namespace Lexaloo.Board;

/// <summary>The pictures of all squares.</summary>
public sealed class MeldedBoardTilesGraphic : BoardGraphicBase
{
    private readonly Dictionary<string, Area> _cachedUVs = [];

    /// <summary>All lie in one texture.</summary>
    [Set]
    public SpriteAtlas? BoardTileSprites { get; set; }

    public override Texture? MainTexture => BoardTileSprites?.Sprites.FirstOrDefault()?.Texture;

    protected override void BuildRow(
        MeshBuilder mesh,
        ReadOnlySpan<BoardTileViewModel> squares,
        Vector2 corner,
        float cell
    )
    {
        for (var x = 0; x < squares.Length; x++)
            mesh.AddQuad(
                new(corner + new Vector2(x * cell, 0), new(cell)),
                UvOf(Board.BoardTileSprites.NameOf(squares[x].BonusTileType)),
                Color
            );
    }

    private Area UvOf(string name)
    {
        if (_cachedUVs.TryGetValue(name, out var known))
            return known;
        if (BoardTileSprites?.Find(name) is not { } sprite)
            return default;
        var size = new Vector2(sprite.Texture.Width, sprite.Texture.Height);
        return _cachedUVs[name] = new(sprite.Source.Corner / size, sprite.Source.Size / size);
    }
}

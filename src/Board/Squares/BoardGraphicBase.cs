/*
 * Builds one mesh for a whole board. SetViewModel keeps the board and calls MarkShape; Build then
 * cuts the squares into rows, and a subclass draws each in BuildRow, with UvOf to find a sprite's
 * place in the texture. Without a board, or with one that has no squares, nothing is built.
 */
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>Draws something on all squares of a board as one graphic.</summary>
public abstract class BoardGraphicBase : Graphic, IGraphicAcceptsViewModel
{
    private readonly Dictionary<string, Area> _cachedUVs = [];
    private BoardViewModelBase? _board;

    /// <summary>All lie in one texture.</summary>
    [Set]
    public SpriteAtlas? BoardTileSprites { get; set; }

    public override Texture? MainTexture => BoardTileSprites?.Sprites.FirstOrDefault()?.Texture;

    public void SetViewModel(ViewModelBase? viewModel)
    {
        _board = viewModel as BoardViewModelBase;
        if (_board is null)
            Log<BoardGraphicBase>.Error("Expected BoardViewModelBase, got {0}", viewModel?.GetType().Name ?? "null");
        MarkShape();
    }

    protected override void Build(MeshBuilder mesh)
    {
        if (_board is not { BoardTileViewModels.Length: > 0 } board)
            return;
        var area = Box!.Area;
        // The smaller ratio keeps cells square and the board inside the box: 300 by 330 for 15 by
        // 15 squares gives min(20, 22) = 20.
        var cell = MathF.Min(area.Width / board.SimulationWidth, area.Height / board.SimulationHeight);
        for (var y = 0; y < board.SimulationHeight; y++)
        {
            // Row 0 is the top one, so its lower edge lies one cell below the top: 150 - 20 = 130.
            var row = new Vector2(area.X, area.Top - (y + 1) * cell);
            BuildRow(
                mesh,
                board.BoardTileViewModels.AsSpan(y * board.SimulationWidth, board.SimulationWidth),
                row,
                cell
            );
        }
    }

    protected Area UvOf(string name)
    {
        if (_cachedUVs.TryGetValue(name, out var known))
            return known;
        // A miss isn't cached, so the next call searches again.
        if (BoardTileSprites?.Find(name) is not { } sprite)
            return default;
        var size = new Vector2(sprite.Texture.Width, sprite.Texture.Height);
        return _cachedUVs[name] = new(sprite.Source.Corner / size, sprite.Source.Size / size);
    }

    /// <param name="corner">The lower left one of the row.</param>
    protected abstract void BuildRow(
        MeshBuilder mesh,
        ReadOnlySpan<BoardTileViewModel> squares,
        Vector2 corner,
        float cell
    );
}

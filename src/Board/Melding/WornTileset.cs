namespace Lexaloo.Board;

/// <summary>The style of one player's tiles on the board. Its pattern comes later than its colours.</summary>
/// <param name="show">Is told when the pattern is there.</param>
internal sealed class WornTileset(Action show)
{
    private AssetLoadHandler<Texture>? _pattern;

    public GameboardTileset Current { get; private set; } = GameboardTileset.Default;

    public void Wear(CustomTileModel style)
    {
        if (style.TilesetId == Current.TilesetId)
            return;
        Release();
        Current = GameboardTileset.Of(style);
        if (CustomTileExtensions.GetTileMeldPatternAssetId(style) is not { } pattern)
            return;
        _pattern = new(texture =>
        {
            Current = Current with { MeldPattern = texture };
            show();
        });
        _pattern.LoadAsync(pattern);
    }

    public void Release() => _pattern?.Release();
}

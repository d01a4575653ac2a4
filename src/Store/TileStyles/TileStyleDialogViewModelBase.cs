namespace Lexaloo.Store;

/// <summary>Shows a tile style: its tiles write its name.</summary>
public abstract class TileStyleDialogViewModelBase : DialogViewModelBase
{
    public CustomTileModel? Style { get; private set; }

    public string TileName => Style is null ? "" : CustomTilesUIManager.NameOf(Style);

    public string TileWord => TileName.ToUpperInvariant();

    /// <summary>One tile of a moving style shows what they do.</summary>
    public bool IsMoving => CustomTileExtensions.IsDeluxeTileset(Style?.TilesetId);

    public string DescriptionKey => $"{Style?.TilesetId}_description";

    /// <summary>Before the base initialises.</summary>
    protected void Take(CustomTileModel? style) => Style = style;
}

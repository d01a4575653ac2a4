namespace Lexaloo.Store;

/// <summary>A tile style that isn't the player's yet, and where it comes from.</summary>
public sealed class TileStyleDialogViewModel : DialogViewModelBase
{
    private CustomTileModel? _style;

    public string TileName => _style is null ? "" : CustomTilesUIManager.NameOf(_style);

    public string TileWord => TileName.ToUpperInvariant();

    public CustomTileModel? Style => _style;

    /// <summary>One of its tiles shows what they do.</summary>
    public bool IsMoving => CustomTileExtensions.IsDeluxeTileset(_style?.TilesetId);

    public string DescriptionKey => $"{_style?.TilesetId}_description";

    public string Body => _style is null ? "" : CustomTilesUIManager.DescriptionOf(_style);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _style))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

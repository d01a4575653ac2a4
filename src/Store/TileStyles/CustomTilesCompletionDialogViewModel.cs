namespace Lexaloo.Store;

/// <summary>The player has all pieces of a tile style, and can put it on at once.</summary>
public sealed class CustomTilesCompletionDialogViewModel : DialogViewModelBase
{
    private CustomTileModel? _style;

    public string TileName => _style is null ? "" : CustomTilesUIManager.NameOf(_style);

    /// <summary>Its tiles write its name.</summary>
    public string TileWord => TileName.ToUpperInvariant();

    public CustomTileModel? Style => _style;

    /// <summary>One of its tiles shows what they do.</summary>
    public bool IsMoving => CustomTileExtensions.IsDeluxeTileset(_style?.TilesetId);

    public string DescriptionKey => $"{_style?.TilesetId}_description";

    public void OnEquipTapped()
    {
        if (_style is { } style)
        {
            CustomTilesTaxonomy.TrackTilesetEquippedFromReward(
                ModelRoot.CustomTilesManager.EquippedTilesetId,
                style.TilesetId
            );
            ModelRoot.CustomTilesUIManager.Equip(style, gameId: null);
        }
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [string id])
            return;
        _style = ModelRoot.CustomTilesManager.GetStaticData(id);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

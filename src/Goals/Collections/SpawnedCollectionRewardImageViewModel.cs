namespace Lexaloo.Goals;

/// <summary>Something of a collection as it will be: a sticker, a tile, or a frame round the player's own face.</summary>
public sealed class SpawnedCollectionRewardImageViewModel : ViewModelBase
{
    private CollectionItemModel? _item;
    private TileStyleLook _look;

    public IAssetRef<object>? ImageRef => ModelRoot.CollectionsUIManager.GetIcon(_item);

    /// <summary>As "sticker"; tiles that move are a kind of their own.</summary>
    public string Kind =>
        CustomTileExtensions.IsDeluxeTileset(_item?.ProductIdentifier) ? "moving" : CollectionsUIManager.KindOf(_item);

    /// <summary>Of its kind in the collection.</summary>
    public string Count =>
        _item is { } item
            ? $"×{CollectionsUIManager.GetItems(ModelRoot.CollectionsManager.GetCollectionModel(item.CollectionsId), item.ProductType).Count}"
            : "";

    public CustomTileModel? Style => ModelRoot.CustomTilesManager.GetStaticData(_item?.ProductIdentifier);

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public IAssetRef<object>? ProfileFrame => _item?.ProductType == CoinProductType.ProfileFrame ? ImageRef : null;

    public bool HasProfileFrame => ProfileFrame is not null;

    /// <summary>The tile shows the first one of its name.</summary>
    public string Letter =>
        ModelRoot.CollectionsUIManager.GetTitle(_item) is { Length: > 0 } name ? name[..1].ToUpperInvariant() : "";

    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    /// <param name="data">The thing.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _item = data.FirstOrDefault() as CollectionItemModel;
        _look = TileStyleLook.Of(Style);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

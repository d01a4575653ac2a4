namespace Lexaloo.Goals;

/// <summary>A page on how collections work, with things of the one that the player looks at.</summary>
public sealed class CollectionFTUEContentViewModel : FTUEContentViewModel
{
    public string CollectionId => (CustomData as CollectionModel)?.Id ?? "";

    /// <summary>One of each kind, and how many there are.</summary>
    public IEnumerable<CollectionItemModel> Examples =>
        from type in new[] { CoinProductType.Sticker, CoinProductType.ProfileFrame, CoinProductType.Tileset }
        from item in CollectionsUIManager.GetItems(CustomData as CollectionModel, type).Take(1)
        select item;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

namespace Lexaloo.Goals;

/// <summary>Something of a collection is the player's now, and he can use it at once.</summary>
public sealed class CollectionsItemUnlockDialogViewModel : CollectionItemDialogViewModelBase
{
    public string ItemTypeKey =>
        $"collection_unlock_success_dialog_subtext_{CollectionsUIManager.KindOf(CollectionItemModel)}";

    public string UseKey =>
        CollectionItemModel?.ProductType == CoinProductType.Sticker ? "collection_use_sticker" : "collection_use";

    public void OnPrimaryCTAButtonPress()
    {
        if (CollectionItemModel is not { } item)
            return;
        CollectionTaxonomy.TrackUnlockSuccessOverlayCTAClick(item, equipSelected: true);
        Close();
        // All of them together have something to say first.
        if (!CollectionsUIManager.IsFinaleDue(CollectionModel) || item.ProductType != CoinProductType.Sticker)
            UI.Use(item).DoNotAwait(Log<CollectionsItemUnlockDialogViewModel>.Instance);
    }

    public void OnSecondaryCTAButtonPress()
    {
        if (CollectionItemModel is { } item)
            CollectionTaxonomy.TrackUnlockSuccessOverlayCTAClick(item, equipSelected: false);
        Close();
    }
}

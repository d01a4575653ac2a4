namespace Lexaloo.Goals;

/// <summary>The first collection that the player sees.</summary>
public sealed class CollectionsIntroFTUEDialogViewModel : CollectionDialogViewModelBase
{
    public void OnPrimaryCTAPress()
    {
        CollectionTaxonomy.TrackCollectionFTUEInteraction(CollectionId, "click");
        ShowCollection();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        CollectionTaxonomy.TrackCollectionFTUEInteraction(CollectionId, "view");
        UI.SetHasSeenMainIntroFTUE();
        // He has tokens already, and the next ones aren't his first.
        if (ModelRoot.CollectionsManager.GetCoinBalance(CollectionModel) > 0)
            UI.SetHasSeenCollectionCoinFTUE();
    }
}

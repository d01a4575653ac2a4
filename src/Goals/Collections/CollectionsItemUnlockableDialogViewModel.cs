/*
 * Reports the dialog as viewed when it is set up, which also marks it as displayed, and as clicked
 * when the button leads the player to the collection.
 */
namespace Lexaloo.Goals;

/// <summary>The player has enough tokens for something.</summary>
public sealed class CollectionsItemUnlockableDialogViewModel : CollectionDialogViewModelBase
{
    public void OnPrimaryCTAPress()
    {
        CollectionTaxonomy.TrackCollectionUnlockAvailableOverlayInteraction(CollectionId, "click");
        ShowCollection();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        CollectionTaxonomy.TrackCollectionUnlockAvailableOverlayInteraction(CollectionId, "view");
        UI.SetItemUnlockableDialogDisplayed();
    }
}

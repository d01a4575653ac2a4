/*
 * Reports that the dialog about the first tokens was viewed and clicked, and marks introductions
 * as seen. The one about tokens is marked as soon as the dialog is set up, the main one when the
 * button is pressed, before the collection is shown.
 */
namespace Lexaloo.Goals;

/// <summary>The player has got his first tokens.</summary>
public sealed class CollectionsCoinIntroDialogViewModel : CollectionDialogViewModelBase
{
    public void OnPrimaryCTAPress()
    {
        CollectionTaxonomy.TrackCollectionCoinFTUEInteraction(CollectionId, "click");
        // This was the introduction.
        UI.SetHasSeenMainIntroFTUE();
        ShowCollection();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        CollectionTaxonomy.TrackCollectionCoinFTUEInteraction(CollectionId, "view");
        UI.SetHasSeenCollectionCoinFTUE();
    }
}

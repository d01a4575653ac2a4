namespace Lexaloo.Goals;

/// <summary>There is a new collection, or one ends soon.</summary>
public sealed class CollectionsIntroDialogViewModel : CollectionDialogViewModelBase
{
    public bool IsEndingSoon { get; private set; }

    public string TitleKey => IsEndingSoon ? "collection_ending" : "collection_new";

    public void OnShowCollectionPressed()
    {
        CollectionTaxonomy.TrackCollectionReminderOverlayInteraction(CollectionId, "click", IsEndingSoon);
        ShowCollection();
    }

    /// <param name="data">The collection, and whether it ends soon.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        IsEndingSoon = data.ElementAtOrDefault(1) is true;
        base.InitializeInternal(parent, data);
        CollectionTaxonomy.TrackCollectionReminderOverlayInteraction(CollectionId, "view", IsEndingSoon);
    }
}

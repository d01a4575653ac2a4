namespace Lexaloo.Goals;

/// <summary>A dialog about one thing of a collection.</summary>
public abstract class CollectionItemDialogViewModelBase : CollectionDialogViewModelBase
{
    public CollectionItemModel? CollectionItemModel { get; private set; }

    public string ItemName => UI.GetTitle(CollectionItemModel);

    public int Cost => CollectionItemModel?.Cost ?? 0;

    protected bool IsCapstone =>
        CollectionItemModel is { } item && item.ProductIdentifier == Capstone?.ProductIdentifier;

    /// <param name="data">The thing.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        CollectionItemModel = data.FirstOrDefault() as CollectionItemModel;
        base.InitializeInternal(parent, [Collections.GetCollectionModel(CollectionItemModel?.CollectionsId)]);
    }
}

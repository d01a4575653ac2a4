/*
 * Adds one item to the collection dialog: its name, price and the theme of its collection. The
 * caller hands over only the item, and InitializeInternal looks up the collection by the item's
 * id. A change of theme has ColorTheme read again.
 */
namespace Lexaloo.Goals;

/// <summary>A dialog about one thing of a collection.</summary>
public abstract class CollectionItemDialogViewModelBase
    : CollectionDialogViewModelBase,
        IEventSubscriber<ThemeUpdatedEvent>
{
    public CollectionItemModel? CollectionItemModel { get; private set; }

    public string ItemName => UI.GetTitle(CollectionItemModel);

    public int Cost => CollectionItemModel?.Cost ?? 0;

    public PresetColorTheme ColorTheme => UI.GetColorThemeForCollection(CollectionId);

    /// <summary>Light dialogs are white, whatever the collection's colours.</summary>
    public string GroundColorKey => ColorTheme == PresetColorTheme.Dark ? "middle" : "";

    /// <summary>
    /// Compares product identifiers, not instances. False without an item or without a final piece.
    /// </summary>
    protected bool IsCapstone =>
        CollectionItemModel is { } item && item.ProductIdentifier == Capstone?.ProductIdentifier;

    public void OnEvent(ThemeUpdatedEvent eventData) => NotifyPropertyChanged(nameof(ColorTheme));

    /// <param name="data">The thing.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        CollectionItemModel = data.FirstOrDefault() as CollectionItemModel;
        // The base expects data that begins with the collection, so the item is replaced by it
        // here.
        base.InitializeInternal(parent, [Collections.GetCollectionModel(CollectionItemModel?.CollectionsId)]);
        Events.Add<ThemeUpdatedEvent>(this);
    }
}

/*
 * Holds the collection that a dialog is about and works out its texts, final piece, time left and
 * examples anew at each read. InitializeInternal takes the collection from the dialog's data and
 * then notifies, so that what is bound reads the new values. Without a collection the id is empty
 * and the time is 0. Derived dialogs reach the managers through UI and Collections, and can leave
 * for the collection's screen with ShowCollection.
 */
namespace Lexaloo.Goals;

/// <summary>A dialog about a collection, in its colours.</summary>
public abstract class CollectionDialogViewModelBase : DialogViewModelBase
{
    public CollectionModel? CollectionModel { get; private set; }

    /// <summary>By which the theme is found.</summary>
    public string CollectionId => CollectionModel?.Id ?? "";

    public string CollectionName => UI.GetName(CollectionModel);

    /// <summary>How the collection presents itself.</summary>
    public string Welcome => CollectionsUIManager.GetText(CollectionModel, "collection_welcome");

    public string NameOfTokens => UI.GetNameOfTokens(CollectionModel);

    public CollectionItemModel? Capstone => CollectionModel?.Capstone;

    public string CapstoneTitle => UI.GetTitle(Capstone);

    /// <summary>
    /// Stops at 0: a collection that ended 90 seconds ago gives 0, not -90.
    /// </summary>
    public long TimeRemainingInSeconds => Math.Max(CollectionModel?.TimeRemainingInSeconds ?? 0, 0);

    /// <summary>One of each kind, the dearest.</summary>
    public IEnumerable<CollectionItemModel> Examples =>
        new[] { CoinProductType.Sticker, CoinProductType.ProfileFrame, CoinProductType.Tileset }
            .Select(type => CollectionsUIManager.GetItems(CollectionModel, type).FirstOrDefault())
            .OfType<CollectionItemModel>();

    protected static CollectionsUIManager UI => ModelRoot.CollectionsUIManager;

    protected static CollectionsManager Collections => ModelRoot.CollectionsManager;

    /// <param name="data">Begins with the collection.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Set ahead of the base call, so that what runs there finds it. Data that is empty or
        // begins with something else gives null.
        CollectionModel = data.FirstOrDefault() as CollectionModel;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    protected void ShowCollection()
    {
        Close();
        // The player may look at it already.
        if (
            ModelRoot.NavigationManager.CurrentRoute.Value?.Parameters is CollectionsNavigationRouteParameters route
            && route.Collection == CollectionModel
        )
            return;
        // Not awaited, as the dialog is closed by now; the log is handed over with the task.
        UI.ShowCollectionsScreen(CollectionModel?.Id).DoNotAwait(Log<CollectionDialogViewModelBase>.Instance);
    }
}

namespace Lexaloo.Goals;

/// <summary>How many tokens of a collection the player has.</summary>
public sealed class CollectionTokenWalletViewModel
    : ViewModelBase,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<InventoryBalanceUpdatedEvent>,
        IEventSubscriber<CollectionScreenOpenedEvent>
{
    private const int MaxNumTokensSeen = 9999;

    private CollectionModel? _collection;

    /// <summary>Nobody says which collection it is about: it is the one that the player looks at.</summary>
    [Set]
    public bool FollowsScreen { get; set; }

    public string CollectionId => Collection?.Id ?? "";

    public string NumTokensText => Write(ModelRoot.Find<CollectionsManager>()?.GetCoinBalance(Collection) ?? 0);

    private CollectionModel? Collection =>
        FollowsScreen ? ModelRoot.Find<CollectionsUIManager>()?.CollectionOnScreen : _collection;

    public static string Write(int tokens) => tokens > MaxNumTokensSeen ? $"{MaxNumTokensSeen}+" : $"{tokens}";

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyPropertyChanged(nameof(NumTokensText));

    public void OnEvent(InventoryBalanceUpdatedEvent eventData) => NotifyPropertyChanged(nameof(NumTokensText));

    public void OnEvent(CollectionScreenOpenedEvent eventData) => NotifyEverything();

    protected override void HandleModelRootReady()
    {
        if (FollowsScreen)
            Initialize();
    }

    /// <param name="data">The collection.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _collection = data.FirstOrDefault() as CollectionModel;
        base.InitializeInternal(parent, data);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<InventoryBalanceUpdatedEvent>(this);
        Events.Add<CollectionScreenOpenedEvent>(this);
        NotifyEverything();
    }
}

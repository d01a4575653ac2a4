namespace Lexaloo.Goals;

/// <summary>How many tokens of a collection the player has.</summary>
public sealed class CollectionTokenWalletViewModel
    : ViewModelBase,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<InventoryBalanceUpdatedEvent>
{
    private const int MaxNumTokensSeen = 9999;

    private CollectionModel? _collection;

    public string CollectionId => _collection?.Id ?? "";

    public string NumTokensText => Write(ModelRoot.CollectionsManager.GetCoinBalance(_collection));

    public static string Write(int tokens) => tokens > MaxNumTokensSeen ? $"{MaxNumTokensSeen}+" : $"{tokens}";

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyPropertyChanged(nameof(NumTokensText));

    public void OnEvent(InventoryBalanceUpdatedEvent eventData) => NotifyPropertyChanged(nameof(NumTokensText));

    /// <param name="data">The collection.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _collection = data.FirstOrDefault() as CollectionModel;
        base.InitializeInternal(parent, data);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<InventoryBalanceUpdatedEvent>(this);
        NotifyEverything();
    }
}

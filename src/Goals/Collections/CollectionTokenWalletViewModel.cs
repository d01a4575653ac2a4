using Lexaloo.Board;

namespace Lexaloo.Goals;

/// <summary>How many tokens of a collection the player has.</summary>
public sealed class CollectionTokenWalletViewModel : CounterViewModel, IEventSubscriber<CollectionScreenOpenedEvent>
{
    private CollectionModel? _collection;

    /// <summary>Nobody says which collection it is about: it is the one that the player looks at.</summary>
    [Set]
    public bool FollowsScreen { get; set; }

    public string CollectionId => Collection?.Id ?? "";

    protected override int Owned => ModelRoot.Find<CollectionsManager>()?.GetCoinBalance(Collection) ?? 0;

    private CollectionModel? Collection =>
        FollowsScreen ? ModelRoot.Find<CollectionsUIManager>()?.CollectionOnScreen : _collection;

    public void OnEvent(CollectionScreenOpenedEvent eventData) => NotifyEverything();

    protected override void HandleModelRootReady()
    {
        if (FollowsScreen)
            base.HandleModelRootReady();
    }

    /// <param name="data">The collection.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _collection = data.FirstOrDefault() as CollectionModel;
        base.InitializeInternal(parent, data);
        Events.Add<CollectionScreenOpenedEvent>(this);
    }
}

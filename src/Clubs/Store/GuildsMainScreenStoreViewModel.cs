namespace Lexaloo.Clubs;

/// <summary>The clubs' store, league by league.</summary>
public sealed class GuildsMainScreenStoreViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsLeaderboardConfigUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>
{
    private DataFlowAction? _flow;

    public IReadOnlyList<string> Leagues => Store.Leagues;

    public int ClubCoinBalance => Store.CoinBalance;

    private static GuildsStoreUIManager Store => ModelRoot.GuildsStoreUIManager;

    public void ClubCoinPressed()
    {
        GuildsLeaderboardTaxonomy.TrackStoreCoinCapsuleClick();
        Store.ShowHowToEarnCoins("coin_wallet");
    }

    public void OnEvent(GuildsLeaderboardConfigUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyPropertyChanged(nameof(ClubCoinBalance));

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildsLeaderboardConfigUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        _flow = new DataFlowAction(
            NotifyEverything,
            invokeNow: true,
            ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardObservable
        );
        GuildsLeaderboardTaxonomy.TrackStoreTabView();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_flow is not null)
            Store.MarkItemsSeen();
    }

    protected override void OnDestroyed()
    {
        _flow?.Dispose();
        base.OnDestroyed();
    }
}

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

    /// <summary>Some of what is sold here are these.</summary>
    public int CoinBalance => ModelRoot.EconomyManager.CoinBalance;

    private static GuildsStoreUIManager Store => ModelRoot.GuildsStoreUIManager;

    public void OnInfoPressed() => Store.ShowHowItWorks();

    public void ClubCoinPressed()
    {
        GuildsLeaderboardTaxonomy.TrackStoreCoinCapsuleClick();
        Store.ShowHowToEarnCoins("coin_wallet");
    }

    public void OnEvent(GuildsLeaderboardConfigUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(ClubCoinBalance));
        NotifyPropertyChanged(nameof(CoinBalance));
    }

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

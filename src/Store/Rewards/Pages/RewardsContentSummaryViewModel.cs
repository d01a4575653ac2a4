namespace Lexaloo.Store;

public sealed class RewardsContentSummaryViewModel
    : RewardsContentViewModelBase<RewardContentSummaryModel>,
        IEventSubscriber<RewardFlowSkipJoinClubFlowButtonClickedEvent>,
        IEventSubscriber<RewardFlowJoinClubButtonClickedEvent>
{
    private IReadOnlyList<MysteryBoxNormalReward> _all = [];
    private bool _areTrophiesWaiting;

    /// <summary>So many things stand on a page.</summary>
    [Set]
    public int MaxGridCount { get; set; } = 9;

    /// <summary>All of them, where they have room on one page.</summary>
    public IReadOnlyList<MysteryBoxNormalReward> Rewards => Scrollable ? [] : _all;

    public IReadOnlyList<IReadOnlyList<MysteryBoxNormalReward>> CarouselElements =>
        Scrollable ? [.. _all.Chunk(MaxGridCount)] : [];

    public bool Scrollable => _all.Count > MaxGridCount;

    public string Description =>
        _areTrophiesWaiting ? LocMain.Text("reward_trophies_wait")
        : Content.Package is { } package && StoreManager.HasOwnName(package)
            ? ModelRoot.StoreManager.GetNameForPackage(package)
        : "";

    public bool ShowDescription => Description != "";

    /// <summary>Its button stands below the one that goes on.</summary>
    public bool OffersScene => Content.ShouldShowWatchToEarnButton && !OffersClub;

    /// <summary>Its button stands above the one that goes on.</summary>
    public bool OffersClub { get; private set; }

    protected override bool Celebrates => true;

    public void OnPageTurned() => Content.OnPageTurned?.Invoke(Object.Below<Carousel>().First().CurrentPage.Value + 1);

    /// <summary>Without a club the player has no trophies. They come along into his next one.</summary>
    public void OnEvent(RewardFlowSkipJoinClubFlowButtonClickedEvent eventData)
    {
        OffersClub = false;
        _all = [.. _all.Where(static reward => reward.ProductIdentifier != EconomyManager.GuildsTrophy)];
        NotifyEverything();
    }

    /// <summary>The club has them.</summary>
    public void OnEvent(RewardFlowJoinClubButtonClickedEvent eventData)
    {
        OffersClub = _areTrophiesWaiting = false;
        NotifyEverything();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _all = Content.Rewards;
        OffersClub = _areTrophiesWaiting = Content.Club is not null;
        Events.Add<RewardFlowSkipJoinClubFlowButtonClickedEvent>(this);
        Events.Add<RewardFlowJoinClubButtonClickedEvent>(this);
        NotifyEverything();
    }
}

using Lexaloo.Board;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Has the season stand above the games, brings its prizes, and greets the player when another begins.</summary>
public sealed class RewardsPassUIManager
    : InjectableBase,
        IGamesListFeature,
        IPopupSource,
        IAfterTurnFeature,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private const int SecondsBetweenBanners = 3 * TimeUtils.DayInSeconds;

    private readonly RewardsPassManager _pass;
    private readonly FeatureProgressionManager _features;
    private readonly EconomyManager _economy;
    private readonly RewardsManager _rewards;
    private readonly RewardsUIManager _shows;
    private readonly StoreManager _store;
    private readonly DialogManager _dialogs;
    private readonly ChallengesManager _challenges;
    private readonly RemoteStorageFacade<RemoteStorageModel.SeasonPass> _remote;
    private readonly Func<PopupEventsTriggersManager?> _triggers;
    private readonly EventSubscriptions _events = new();
    private long _lastBanner;
    private int? _season;
    private bool _isShown;
    private bool _isClaiming;
    private bool _isBuying;

    public RewardsPassUIManager(
        RewardsPassManager pass,
        FeatureProgressionManager features,
        EconomyManager economy,
        RewardsManager rewards,
        RewardsUIManager shows,
        StoreManager store,
        DialogManager dialogs,
        ChallengesManager challenges,
        RemoteStorageManager remoteStorage,
        Func<PopupEventsTriggersManager?> triggers
    )
    {
        _triggers = triggers;
        (_pass, _features, _economy, _rewards, _shows) = (pass, features, economy, rewards, shows);
        (_store, _dialogs, _challenges) = (store, dialogs, challenges);
        _remote = remoteStorage.Facade<RemoteStorageModel.SeasonPass>();
        Init(pass, features, economy, rewards, shows, store, dialogs, challenges, remoteStorage);
    }

    public GamesListSectionType SectionType => GamesListSectionType.RewardsPass;

    public IReadOnlyList<object> Items => _isShown ? [this] : [];

    public IEnumerable<PopupConfig> Popups =>
        [
            new("SeasonPassSeasonStart", IsSeasonNew, () =>
                _dialogs.SpawnDialogWithData<RewardsPassSeasonDialogViewModel>()
            ),
        ];

    /// <summary>The season that the player was greeted in before this one; none for his first.</summary>
    public bool HasPlayedBefore => _remote.Model.LastSeasonStartedId.Value is { } id && id != Season?.Id;

    private RewardsPassDooberChallengeModel? Season => _pass.CurrentRewardsPassDooberChallenge;

    public void MarkSeasonStarted() => _remote.Model.LastSeasonStartedId.Value = Season?.Id;

    /// <summary>Gives what waits, and shows it. If that fails, it goes on waiting.</summary>
    public async Task Claim(IReadOnlyCollection<ClaimableItemModel> items)
    {
        if (_isClaiming || items.Count == 0)
            return;
        _isClaiming = true;
        try
        {
            var claimed = await _economy.ClaimClaimableInventoryItems([.. items.Select(static item => item.Id)]);
            if (claimed is null)
            {
                _dialogs.SpawnStandardDialog("ClaimingErrorDialog");
                return;
            }
            var prizes = _rewards.GenerateMysteryBoxRewardsData([.. claimed.Values.SelectMany(static one => one)]);
            if (!prizes.IsEmpty)
                await _shows.ShowSummary(Task.FromResult<MysteryBoxRewardsData?>(prizes));
        }
        finally
        {
            _isClaiming = false;
        }
    }

    /// <summary>Sells the gold pass. Whatever it brings for levels that were reached waits from then on.</summary>
    /// <returns>Whether the player has it.</returns>
    public async Task<bool> Buy()
    {
        if (_isBuying || _pass.VipPackage is not { } package)
            return false;
        _isBuying = true;
        try
        {
            if (!(await _store.PurchasePackageDirectly(package, "season_pass")).IsSuccessful)
                return false;
            MarkSeasonStarted();
            await _challenges.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
            await _economy.FetchCurrentUserInventory();
            return true;
        }
        finally
        {
            _isBuying = false;
        }
    }

    /// <summary>Not after each turn: who leaves his prizes may like them to wait.</summary>
    public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard)
    {
        var now = TimeUtils.ServerUnix();
        // The same turn may ask more than once.
        var isSameTurn = now - _lastBanner < TimeUtils.MinuteInSeconds;
        if (
            !_pass.HasActiveChallenge
            || _pass.Claimables.Count == 0
            || !isSameTurn && now - _lastBanner < SecondsBetweenBanners
        )
            return [];
        _lastBanner = isSameTurn ? _lastBanner : now;
        return [new("SeasonPrizes", Place: 10)];
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => Update();

    protected override void InitializeInternal()
    {
        _events.Add<ChallengesUpdatedEvent>(this);
        _features.IsFeatureProgressionReadyObservable.Changed += OnFeaturesReady;
        Update();
    }

    protected override void DeInitializeInternal()
    {
        _events.End();
        _features.IsFeatureProgressionReadyObservable.Changed -= OnFeaturesReady;
    }

    protected override void DoLogout() => (_isShown, _season, _lastBanner) = (false, null, 0);

    private void OnFeaturesReady(object? sender, EventArgs? e) => Update();

    private async Task<bool> IsSeasonNew()
    {
        if (!_pass.HasActiveChallenge)
            return false;
        await _remote.WhenFirstFetchComplete;
        return _remote.Model.LastSeasonStartedId.Value != Season?.Id;
    }

    private void Update()
    {
        var before = _season;
        _season = Season?.Id ?? _season;
        if (before is not null && before != _season)
            _triggers()?.TrySendTrigger("OnSeasonPassRollover");
        if (_isShown == _pass.HasActiveChallenge)
            return;
        _isShown = !_isShown;
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }
}

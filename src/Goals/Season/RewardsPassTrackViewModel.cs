using System.Collections;

namespace Lexaloo.Goals;

/// <summary>The season's levels as a way with prizes at both sides. New levels are walked before the player's eyes.</summary>
public sealed class RewardsPassTrackViewModel
    : ViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<PackagesUpdatedEvent>
{
    private const int LevelsAtStart = 3;
    private const string PrizeWaits = "mysteryBoxAmbientIp";
    private const float SecondsBeforeWalk = 0.7f;
    private const float SecondsOfStep = 0.6f;

    private readonly SortedSet<int> _inSight = [];
    private int? _wantedLevel;
    private Routine? _walk;
    private (bool, string?, int?, int) _offer;

    /// <summary>The list of the levels.</summary>
    [Set, RequireField]
    public LiteScrollRect Way { get; set; } = null!;

    public IReadOnlyList<RewardsPassChallengeReward> Levels => Season?.RewardsPassChallengeRewards ?? [];

    /// <summary>
    /// What the player wants to see, else the first prize that waits, else where he is. The first levels show below the
    /// season's picture too, which goes when the list moves.
    /// </summary>
    public int ScrollIndex =>
        (_wantedLevel ?? (_walk is null ? Pass.FirstClaimableLevel : null) ?? UI.ShownLevel)
            is > LevelsAtStart
                and var level
            ? level - 1
            : 0;

    public float ScrollSeconds => _walk is not null || _wantedLevel is not null ? SecondsOfStep : 0;

    /// <summary>What is left of an earlier season lies on none of the levels.</summary>
    public bool CanClaimAll => Pass.ClaimablesAtOnce.Count > 1 || Pass.PreviousClaimables.Count > 0;

    /// <summary>
    /// The gold pass is offered below the prizes, and who has it can still have the larger one. While a prize waits, the
    /// place belongs to the claiming.
    /// </summary>
    public bool CanBuy =>
        !CanClaimAll
        && Pass.FirstClaimableLevel is null
        && (ModelRoot.SeasonNewsUIManager.OffersGold || Pass.VipPlusPackage is not null);

    public LocKey GoldTitle => LocMain.Key(Pass.HasVipForCurrentSeason ? "season_gold_owned" : "season_gold");

    public LocKey OfferTitle => LocMain.Key(Pass.IsVipForSale ? "lxo_vip_pass" : "lxo_vip_pass_plus");

    public LocKey OfferText =>
        LocMain.Key(
            Pass.IsVipForSale ? "season_pass_offer"
            : Pass.PlusKeysLeadOn ? "season_plus_offer"
            : "season_plus_offer_moves"
        );

    public int PlusLevel => Pass.LevelWithPlusKeys;

    public string Price => (Pass.IsVipForSale ? Pass.VipPackage : Pass.VipPlusPackage)?.LocalizedCost ?? "";

    public AssetRef<object>? PassPicture => Pass.Theme.GetPicture("icon_vip");

    /// <summary>The next thing to keep that lies further on than what is in sight.</summary>
    public RewardsPassRewardModel? SneakPeekReward { get; private set; }

    public bool IsSneakPeekContainerVisible => SneakPeekReward is not null;

    public bool CurrentExclusivePreviewIsVip => SneakPeekReward is { IsVip: true };

    public int CurrentLevelTier => SneakPeekReward?.Level + 1 ?? 0;

    public string CurrentTierDescription => SneakPeekReward?.FullName ?? "";

    private static (bool, string?, int?, int) Offer =>
        (
            Pass.IsVipForSale,
            (Pass.VipPlusPackage ?? Pass.VipPackage)?.LocalizedCost,
            Pass.NextLevelPackage?.CoinCost,
            Pass.Rewards.Count()
        );

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    private static RewardsPassUIManager UI => ModelRoot.RewardsPassUIManager;

    private static RewardsPassDooberChallengeModel? Season => Pass.ShownSeason;

    /// <param name="level">Where to look; none is where the player is.</param>
    public void Show(int? level)
    {
        _wantedLevel = level;
        if (level is not null || !UI.IsLevelToShow)
            UI.UpdatePreviousProgressLevel(Season?.Level ?? 0);
        NotifyPropertyChanged(nameof(ScrollIndex));
        _offer = Offer;
        UpdateLevels();
        UpdateSound();
        Walk();
        FetchPackages().DoNotAwait(Log<RewardsPassTrackViewModel>.Instance);
    }

    public void ClaimAll() =>
        UI.Claim(Pass.ClaimablesAtOnce, "claim_all").DoNotAwait(Log<RewardsPassTrackViewModel>.Instance);

    /// <summary>A new player has it now, and hears how he gets the others.</summary>
    public void PointToFirstPrize()
    {
        _wantedLevel = 0;
        NotifyPropertyChanged(nameof(ScrollIndex));
        StartRoutine(ExplainFirstPrize());
    }

    public void ShowPurchase()
    {
        RewardsPassTaxonomy.TrackUpgradeBannerClicked("upgrade_banner_rewards", isPlus: !Pass.IsVipForSale);
        UI.ShowVIPUnlockDialog("upgrade_banner_rewards");
    }

    /// <summary>Each step of a walk leads to the next, and at the opening it only stands there.</summary>
    public void OnScrolledByItself()
    {
        if (_walk is null && ScrollSeconds > 0)
            CountLevelsInSight(isUser: false);
    }

    public void UpdateCellsThatISee(VisibilityUpdatedEvent change)
    {
        if (change.IsVisible)
            _inSight.Add(change.Index);
        else
            _inSight.Remove(change.Index);
        UpdateSneakPeek();
    }

    public void OnPressSneakPeek()
    {
        if (SneakPeekReward is not { } prize)
            return;
        RewardsPassTaxonomy.TrackExclusivePreviewClicked(prize);
        _wantedLevel = prize.Level;
        NotifyPropertyChanged(nameof(ScrollIndex));
    }

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        UpdateLevels();
        UpdatePrizes();
        Walk();
    }

    /// <summary>Each opening asks for them, and mostly they are the same.</summary>
    public void OnEvent(PackagesUpdatedEvent eventData)
    {
        if (_offer == Offer)
            return;
        _offer = Offer;
        UpdateLevels();
        UpdatePrizes();
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(UpdatePrizes);
        Events.Add<PackagesUpdatedEvent>(this);
        Events.Add(CountLevelsAtRest, Way.IsScrolling);
        Initialize();
        NotifyEverything();
    }

    protected override void OnDisabled()
    {
        _walk = null;
        // The track also goes when the game ends.
        ModelRoot?.SoundSystem.StopLoopingSounds(SoundGroupType.Fx, [PrizeWaits]);
        base.OnDisabled();
    }

    /// <summary>They say whether the next level is sold, and for how much.</summary>
    private static async Task FetchPackages()
    {
        await ModelRoot.EconomyManager.FetchPackages();
        foreach (var package in Pass.MissingPackages)
            RewardsPassTaxonomy.TrackPackageNotFoundError(package);
    }

    /// <summary>Once the way has come to it.</summary>
    private IEnumerator ExplainFirstPrize()
    {
        yield return Wait.Seconds(SecondsOfStep);
        Object.Below<RewardPassRewardViewModel>().FirstOrDefault(static prize => prize.IsFirst)?.Explain();
    }

    /// <summary>The player has moved the list, and it has run out.</summary>
    private void CountLevelsAtRest()
    {
        if (!Way.IsScrolling.Value)
            CountLevelsInSight(isUser: true);
    }

    private void CountLevelsInSight(bool isUser)
    {
        if (_inSight.Count == 0)
            return;
        RewardsPassTaxonomy.TrackScrollLevelDisplayed(_inSight.Min + 1, isUser);
        if (_inSight.Min != _inSight.Max)
            RewardsPassTaxonomy.TrackScrollLevelDisplayed(_inSight.Max + 1, isUser);
    }

    private void Walk()
    {
        if (_walk is null && Object.IsActive && UI.IsLevelToShow)
            _walk = StartRoutine(WalkToLevel());
    }

    private IEnumerator WalkToLevel()
    {
        _wantedLevel = null;
        yield return Wait.Seconds(SecondsBeforeWalk);
        // What has brought the keys may say so first.
        yield return Wait.Until(() => !ModelRoot.DialogManager.DialogStack.IsCovered(Object));
        // The way leads to prizes that are there.
        var inventory = ModelRoot.EconomyManager.WhenInventoryKnown;
        yield return Wait.Until(() => inventory.IsCompleted);
        while (UI.IsLevelToShow)
        {
            UI.UpdatePreviousProgressLevel(UI.ShownLevel + 1);
            ModelRoot.SoundSystem.OnAudioEvent("unlockProgressBarTravelToTier");
            NotifyPropertyChanged(nameof(ScrollIndex));
            UpdateLevels();
            yield return Wait.Seconds(SecondsOfStep);
        }
        ModelRoot.SoundSystem.OnAudioEvent("unlockHorizontalLineTravelToLock");
        CountLevelsInSight(isUser: false);
        _walk = null;
        if (
            Season is not { } season
            || season.RewardsPassChallengeRewards.ElementAtOrDefault(season.Level) is not { } level
        )
            yield break;
        if (level.Level == season.LastUsualLevel)
            ModelRoot.DialogManager.SpawnDialogWithData<RewardsPassLevelUnlockDialogViewModel>();
        else if (level is { GrantClaimable: null, BonusLevel: not true } && UI.MayOfferGold)
            ModelRoot.DialogManager.SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(level);
    }

    private void UpdateLevels()
    {
        foreach (var level in Object.Below<RewardsPassLevelCellContainerViewModel>())
            if (level.IsInitialized)
                level.Update();
    }

    private void UpdatePrizes()
    {
        foreach (var prize in Object.Below<RewardPassRewardViewModel>())
            prize.UpdateState();
        NotifyPropertyChanged(nameof(CanClaimAll));
        NotifyPropertyChanged(nameof(CanBuy));
        NotifyPropertyChanged(nameof(GoldTitle));
        NotifyPropertyChanged(nameof(OfferTitle));
        NotifyPropertyChanged(nameof(OfferText));
        NotifyPropertyChanged(nameof(Price));
        UpdateSneakPeek();
        UpdateSound();
    }

    /// <summary>It plays as long as a prize waits before the player's eyes.</summary>
    private void UpdateSound()
    {
        var waits = Object.IsActive && Pass.FirstClaimableLevel is not null;
        if (waits == ModelRoot.SoundSystem.IsSoundEventPlaying(PrizeWaits))
            return;
        if (waits)
            ModelRoot.SoundSystem.OnAudioEvent(PrizeWaits);
        else
            ModelRoot.SoundSystem.StopLoopingSounds(SoundGroupType.Fx, [PrizeWaits]);
    }

    private void UpdateSneakPeek()
    {
        // Where a level has two, the golden one is the larger.
        var next =
            _inSight.Count == 0
                ? null
                : Pass
                    .Rewards.Where(prize =>
                        prize.IsThing
                        && prize.Level > _inSight.Max
                        && Pass.GetState(prize) != RewardsPassRewardState.Claimed
                    )
                    .OrderBy(static prize => prize.Level)
                    .ThenByDescending(static prize => prize.IsVip)
                    .FirstOrDefault();
        if (next == SneakPeekReward)
            return;
        SneakPeekReward = next;
        NotifyPropertyChanged(nameof(IsSneakPeekContainerVisible));
        NotifyPropertyChanged(nameof(CurrentExclusivePreviewIsVip));
        NotifyPropertyChanged(nameof(SneakPeekReward));
        NotifyPropertyChanged(nameof(CurrentLevelTier));
        NotifyPropertyChanged(nameof(CurrentTierDescription));
    }
}

using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Brings the player the prizes of a season, sells its pass and its levels, and leads to them.</summary>
public sealed partial class RewardsPassUIManager
    : InjectableBaseWithModel<RewardsPassUIManagerModel>,
        IDeepLinkHandler,
        IAfterAdOffer,
        IThingSource
{
    /// <summary>Claims by itself what the player has left in a season.</summary>
    public const string SeasonEnd = "auto_all";

    /// <summary>The pass was offered at a goal that needs it.</summary>
    public const string GoalOrigin = "premium_goal";

    private const string Context = "season_pass";
    private const string InfoPages = "ftue_config_rewards_pass_info";
    private const string OfferPages = "ftue_config_rewards_pass_offer";
    private const int SecondsWithoutOffers = 3 * TimeUtils.DayInSeconds;

    private readonly RewardsPassManager _pass;
    private readonly FirstSeasonUIManager _firstSeason;
    private readonly EconomyManager _economy;
    private readonly RewardsManager _rewards;
    private readonly RewardsUIManager _shows;
    private readonly StoreManager _store;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly GameboardManager _gameboard;
    private readonly ChallengesManager _challenges;
    private readonly FTUEUIManager _introductions;
    private readonly UserManager _users;
    private readonly Observable<bool> _isClaiming = new(false);

    /// <summary>What an earlier one has claimed isn't shown any more.</summary>
    private int _player;

    private readonly Observable<bool> _isBuying = new(false);

    public RewardsPassUIManager(
        RewardsPassManager pass,
        FirstSeasonUIManager firstSeason,
        EconomyManager economy,
        RewardsManager rewards,
        RewardsUIManager shows,
        StoreManager store,
        DialogManager dialogs,
        NavigationManager navigation,
        GameboardManager gameboard,
        ChallengesManager challenges,
        FTUEUIManager introductions,
        UserManager users,
        DeepLinkManager links
    )
    {
        (_pass, _economy, _rewards, _shows, _store) = (pass, economy, rewards, shows, store);
        (_firstSeason, _dialogs, _navigation, _gameboard) = (firstSeason, dialogs, navigation, gameboard);
        (_challenges, _introductions, _users) = (challenges, introductions, users);
        links.RegisterDeepLinkHandler(DeepLinkHandler.RewardsPassUIManager, this);
        Init(
            pass,
            firstSeason,
            economy,
            rewards,
            shows,
            store,
            dialogs,
            navigation,
            gameboard,
            challenges,
            introductions,
            users
        );
    }

    /// <summary>Up to which the way has been walked before the player's eyes, from 0. It follows the one he has reached.</summary>
    public int ShownLevel
    {
        get
        {
            var level = Season?.Level ?? 0;
            // In a season that he hasn't looked at yet nothing is to be caught up.
            return Model.SeasonId == Season?.Id ? Math.Min(Model.PreviousProgressLevel, level) : level;
        }
    }

    public bool IsLevelToShow => ShownLevel < Season?.Level;

    /// <summary>The season's screen, while it is open.</summary>
    public RewardsPassScreenViewModel? OpenScreen => _dialogs.DialogStack.GetDialog<RewardsPassScreenViewModel>();

    private RewardsPassDooberChallengeModel? Season => _pass.CurrentRewardsPassDooberChallenge;

    /// <summary>Whether the player has looked at goals from the prizes, was pointed there, or has claimed one's keys.</summary>
    public bool KnowsGoals => Model.KnowsGoals;

    public void RememberGoals()
    {
        if (KnowsGoals)
            return;
        Model.KnowsGoals = true;
        Save();
    }

    public void UpdatePreviousProgressLevel(int level)
    {
        var season = Season?.Id ?? 0;
        if ((Model.SeasonId, Model.PreviousProgressLevel) == (season, level))
            return;
        (Model.SeasonId, Model.PreviousProgressLevel) = (season, level);
        Save();
    }

    /// <summary>Gives what waits, and shows it. Without an answer both come later by themselves.</summary>
    /// <param name="source">Where the player has tapped, for statistics.</param>
    public async Task Claim(IReadOnlyCollection<ClaimableItemModel> items, string source)
    {
        if (_isClaiming.Value || items.Count == 0)
            return;
        var player = _player;
        MysteryBoxRewardsData? prizes;
        using (_isClaiming.Begin())
        {
            prizes = await ClaimUnseen(items, source).WrapWithLoadingPage(_dialogs);
            if (player != _player)
                return;
            if (prizes is null)
                _dialogs.SpawnStandardDialog("ClaimingErrorDialog");
            else
                await Show(prizes, items);
        }
        if (player != _player || prizes is null || OpenScreen?.TryEndGuidance() == true)
            return;
        var gold = MayOfferGold ? items.Select(FindOfferAfter).LastOrDefault(static level => level is not null) : null;
        // Where new players are shown gold, nothing comes before it.
        var isGuided = gold is not null && _firstSeason.ShouldShowAutoHighlightedVipRewards(gold.Level);
        if (!isGuided && TellOfTokens(prizes))
            return;
        if (gold is not null)
            await OfferGold(gold);
        else
            OpenScreen?.PointToGoals();
    }

    /// <summary>What doesn't open now waits for a tap.</summary>
    public void StartAutoClaimMysteryBox()
    {
        var boxes = _pass.MysteryBoxForAutoClaim;
        _pass.MarkAttemptedAutoClaimMysteryBox(boxes);
        Claim(boxes, "auto_claim").DoNotAwait(Log<RewardsPassUIManager>.Instance);
    }

    /// <returns>What came; none when it couldn't be had.</returns>
    public async Task<MysteryBoxRewardsData?> ClaimUnseen(IReadOnlyCollection<ClaimableItemModel> items, string source)
    {
        var failure = "";
        var claimed = await _economy.ClaimClaimableInventoryItems([.. items.Select(static item => item.Id)], status =>
            failure = status
        );
        if (claimed is null)
        {
            RewardsPassTaxonomy.TrackClaimUnlockedRewardError(items.First().Data.PackageIdentifier, failure);
            return null;
        }
        if (source == SeasonEnd)
            CountSeasonEnd(items);
        else
            RewardsPassTaxonomy.TrackRewardClaim(items, source);
        var prizes = _rewards.GenerateMysteryBoxRewardsData([.. claimed.Values.SelectMany(static one => one)]);
        foreach (var prize in prizes.NormalRewards.Concat(prizes.SpecialRewards))
            StoreTaxonomy.TrackCosmeticObtained(_economy.GetCoinProductModel(prize.ProductIdentifier), "earned");
        return prizes;
    }

    /// <returns>Whether there was something to say.</returns>
    private static bool TellOfTokens(MysteryBoxRewardsData prizes)
    {
        var tokens = prizes.NormalRewards.Find(static prize =>
            EconomyManager.IsProductCollectionCoin(prize.ProductIdentifier)
        );
        if (tokens is null)
            return false;
        var news = new CollectionTokenRewardClaimedEvent(tokens.ProductIdentifier);
        GameEventBus.Instance.Dispatch(news);
        return news.IsShown;
    }

    private void CountSeasonEnd(IReadOnlyCollection<ClaimableItemModel> items)
    {
        foreach (var item in items)
            RewardsPassTaxonomy.TrackEndOfSeasonRewardClaimed(item.Data);
        foreach (var item in items)
        foreach (var line in _economy.GetPackageModel(item.Data.PackageIdentifier)?.PackageProducts ?? [])
            RewardsPassTaxonomy.TrackAutoClaimReward(line, $"{item.Data.ClaimType}");
    }

    /// <param name="level">Where the way begins to show, from 0; else it is where something waits.</param>
    public void ShowPrizes(int? level = null)
    {
        if (OpenScreen is { } screen)
            screen.ShowPrizesFrom(level);
        else if (_pass.HasActiveChallenge)
            _navigation.NavigateTo(
                NavigationRoute.RewardsPass,
                new RewardsPassNavigationRouteParameters
                {
                    ShowsPrizes = true,
                    ScrollToLevel = level,
                    BackNavigationParams = _gameboard.GetWayBack(),
                }
            );
    }

    /// <summary>The running season has it among its prizes.</summary>
    public Action? GetWayTo(string productId) =>
        _pass.HasActiveChallenge
        && _pass.Rewards.FirstOrDefault(prize => prize.FirstProductIdentifier == productId) is { } prize
            ? () =>
            {
                RewardsPassTaxonomy.TrackSeasonPassTabDeeplink(productId);
                ShowPrizes(prize.Level);
            }
            : null;

    /// <summary>Says how a season works.</summary>
    /// <param name="offersGold">To who hasn't got it.</param>
    public DialogController? ShowInfoDialog(bool offersGold = false)
    {
        var isOffer = offersGold && _pass.IsVipForSale;
        return _introductions.ShowMultiPanelDialog(
            isOffer ? OfferPages : InfoPages,
            new FTUECallbacks
            {
                OnViewed = static () => RewardsPassTaxonomy.TrackDialogViewed("ftue"),
                OnContinue = () =>
                {
                    RewardsPassTaxonomy.TrackDialogClick("ftue", "continue");
                    if (isOffer)
                        ShowVIPUnlockDialog("season_pass_info");
                },
            },
            buttonReplacement: new Dictionary<string, object?> { ["price"] = _pass.VipPackage?.LocalizedCost ?? "" }
        );
    }

    public Task WhenKnown(DeepLinkParameters parameters) => _pass.LookForSeason();

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_pass.HasActiveChallenge);

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxSection == DeepLinkSection.DirectPurchase && _pass.IsVipForSale)
            await BuyAndThank(OriginOf(parameters));
        else if (parameters.LxSection == DeepLinkSection.RewardsPassPurchaseDialog && _pass.IsVipForSale)
            ShowVIPUnlockDialog(OriginOf(parameters));
        else
            ShowPrizes(
                _pass.Rewards.FirstOrDefault(prize => prize.FirstProductIdentifier == parameters.LxCoinProductID)?.Level
            );
    }

    protected override void DoLogout() => _player++;

    /// <summary>What the player hasn't seen when he ends the game waits for the next start.</summary>
    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        _player++;
    }

    /// <summary>Where the link stood.</summary>
    private static string OriginOf(DeepLinkParameters link) =>
        link.LxContext switch
        {
            "start_of_season_purchase" or "start_of_season_repop" => link.LxContext,
            "deeplink" => "marketing_deeplink",
            _ => "other",
        };

    /// <summary>What can be counted comes on one page, then each thing to keep on its own.</summary>
    private async Task Show(MysteryBoxRewardsData prizes, IReadOnlyCollection<ClaimableItemModel> items)
    {
        var unseen = _shows.KeepUnseen(prizes.Take(IsThing));
        var player = _player;
        if (!prizes.IsEmpty)
        {
            // Those of an earlier season are none that he has reached in this one.
            int[] levels =
            [
                .. items
                    .Where(item => item.Data.ChallengeId == _pass.CurrentRewardsPassDooberChallenge?.Id)
                    .Select(static item => (item.Data.Level ?? 0) + 1)
                    .Distinct(),
            ];
            RewardContentModelBase[] pages =
                levels.Length > 1
                    ?
                    [
                        new RewardsPassClaimAllModel(
                            _shows.GetDialogContentData("rewards_pass_claim_all_dialog"),
                            levels.Min(),
                            levels.Max()
                        ),
                    ]
                    : [];
            await _shows.ShowClaimingDialog(
                pages,
                Task.FromResult<MysteryBoxRewardsData?>(prizes),
                new RewardsShow { ShowOnlySummary = true, OnPageTurned = RewardsPassTaxonomy.TrackRewardPageViewed }
            );
        }
        foreach (var thing in unseen)
        {
            if (player != _player)
                return;
            var told = _dialogs.ShowUntilRead(() =>
                _dialogs.SpawnDialogWithData<RewardsPassRewardsDialogViewModel>(thing.ProductIdentifier)
            );
            _shows.MarkSeen(thing);
            await told;
        }

        bool IsThing(MysteryBoxNormalReward prize) =>
            RewardsPassRewardModel.IsThingType(
                _economy.GetCoinProductModel(prize.ProductIdentifier)?.ProductType.Value
            );
    }
}

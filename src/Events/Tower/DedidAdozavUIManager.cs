using Brisko.Plenk.Services.Common;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Leads into the tower, and shows what the player takes with him.</summary>
public sealed partial class DedidAdozavUIManager
    : InjectableBaseWithModel<DedidAdozavUIManagerModel>,
        IPopupSource,
        IDeepLinkHandler,
        IGuildsTrophyFeature
{
    private static readonly string[] ClubsRewards =
    [
        EconomyManager.StoreForesightPowerupProductId,
        EconomyManager.GuildsCoin,
        EconomyManager.GuildsTrophy,
    ];

    private readonly DedidAdozavManager _tower;
    private readonly DialogManager _dialogs;
    private readonly RewardsUIManager _rewards;
    private readonly EconomyManager _economy;
    private readonly Func<GuildsUIManager?> _clubs;
    private readonly Func<GuildsTrophyMomentUIManager?> _trophies;
    private readonly Func<IAdsManager?> _ads;
    private readonly LocalNotificationManager _reminders;
    private Task _joining = Task.CompletedTask;

    /// <summary>Won at the top, and not shown yet.</summary>
    private List<PackageProductResponse> _unseen = [];

    public DedidAdozavUIManager(
        DedidAdozavManager tower,
        DialogManager dialogs,
        RewardsUIManager rewards,
        EconomyManager economy,
        Func<GuildsUIManager?> clubs,
        Func<GuildsTrophyMomentUIManager?> trophies,
        Func<IAdsManager?> ads,
        DeepLinkManager links,
        LocalNotificationManager reminders
    )
    {
        reminders.RegisterProvider(LocalNotificationFeature.DedidAdozav, this);
        (_tower, _dialogs, _rewards, _economy) = (tower, dialogs, rewards, economy);
        (_clubs, _trophies, _ads, _reminders) = (clubs, trophies, ads, reminders);
        links.RegisterDeepLinkHandler(DeepLinkHandler.DedidAdozavUIManager, this);
        Init(tower, dialogs, rewards, economy, links, reminders);
    }

    public IEnumerable<PopupConfig> Popups =>
        [
            new("DedidAdozavEventEndedDialog", ShouldShowEventEnded, ShowEndOfClimb),
            new("DedidAdozavEventStartedDialog", ShouldShowEventStarted, ShowEventStarted, () =>
                Save(static model => model.IntroducedEvent = 0)
            ),
        ];

    public IEnumerable<GuildsTrophySource> TrophySources =>
        _tower.IsChallengeActive
            ?
            [
                new(TrophySourcesType.TrophySourceDedidAdozav, "tower_trophy_card", [], () =>
                    AttemptToEnterDedidAdozav(SurfacingPoint.ClubTrophySource)
                ),
            ]
            : [];

    /// <summary>How many, or how long.</summary>
    public static string QuantityToDisplay(DedidAdozavRewardWithQuantity reward) =>
        EconomyManager.IsProductTimedPowerup(reward.Id) || reward.Id == EconomyManager.StoreTempNoAdsProductId
            ? LocTimeUtils.SecondsAsFormattedString(reward.Quantity, 1) ?? ""
            : $"{reward.Quantity}";

    private bool IsInTower => _dialogs.DialogStack.GetDialog<DedidAdozavScreenViewModel>() is not null;

    /// <summary>A climb that runs goes on, and a free one begins at once.</summary>
    public void AttemptToEnterDedidAdozav(SurfacingPoint from)
    {
        // Who comes by a notice may be there already.
        if (!_tower.IsChallengeActive || IsInTower)
            return;
        if (_tower.IsClimbing)
            _dialogs.SpawnDialogWithData<DedidAdozavScreenViewModel>();
        else if (_tower.IsNextClimbFree)
            EnterForFree(from).DoNotAwait(Log<DedidAdozavUIManager>.Instance);
        else if (_dialogs.SpawnDialogWithData<DedidAdozavPaidEntryDialogViewModel>(from) is not null)
            DedidAdozavTaxonomy.TrackPlayerEnters(from, _tower.UserGoalData?.PaidEntryCost ?? 0);
    }

    /// <summary>Whether the player can be asked if he pays for going on.</summary>
    public Task<bool> CanPayRescue() =>
        _tower.IsOnItsWay ? Task.FromResult(true) : _economy.CanPay(PriceOf(_tower.UserGoalData?.DesperateBuyCost));

    /// <summary>Begins a climb, for coins if it costs some.</summary>
    public Task<Verdict> BuyClimb() =>
        Buy(_tower.UserGoalData?.PaidEntryCost, _tower.PaidEntry, () => _tower.IsClimbing);

    /// <summary>Goes on with a climb that a card has ended.</summary>
    public Task<Verdict> BuyRescue() =>
        Buy(_tower.UserGoalData?.DesperateBuyCost, _tower.DesperateBuy, () => _tower.UserGoalData is { IsBust: false });

    /// <summary>What the player has won on this climb, and can use only in a club.</summary>
    public IReadOnlyList<DedidAdozavRewardWithQuantity> ClubRewards =>
        [.. (_tower.UserGoalData?.Rewards ?? []).Where(static reward => ClubsRewards.Contains(reward.Id))];

    /// <summary>Ends when the player has joined a club, or needs none.</summary>
    public async Task CheckForClubsOneClickJoinFlow()
    {
        if (ClubRewards.Count == 0 || _clubs() is not { CanOfferClub: true })
            return;
        await _dialogs.SpawnDialogWithData<DedidAdozavClubsOneClickJoinDialogViewModel>().UntilClosed();
        await _joining;
    }

    /// <summary>The prizes are the player's either way.</summary>
    /// <param name="closeOffer">Called before he is welcomed.</param>
    public void AttemptToJoinRecommendedGuild(GuildModel? guild, Action closeOffer) =>
        (_joining = JoinRecommendedGuild(guild, closeOffer)).DoNotAwait(Log<DedidAdozavUIManager>.Instance);

    /// <summary>What was won at the top is the player's at once. Should the game end before he sees it, it shows later.</summary>
    public void KeepUnseen(IEnumerable<DedidAdozavRewardWithQuantity> rewards) =>
        _rewards.KeepUnseen(_unseen = [.. ProductsOf(rewards)]);

    /// <summary>Shows what was won, once it is the player's.</summary>
    /// <param name="level">At which the climb has ended.</param>
    public async Task ShowRewards(IReadOnlyCollection<DedidAdozavRewardWithQuantity> rewards, int level)
    {
        if (rewards.Count == 0)
            return;
        DedidAdozavTaxonomy.TrackRewardsFlow(isOver: false, level);
        _economy.FetchCurrentUserInventory().DoNotAwait(Log<DedidAdozavUIManager>.Instance);
        // The show keeps them from here on.
        _rewards.MarkSeen(_unseen);
        await _rewards.ShowRewards(ProductsOf(rewards));
        _trophies()
            ?.MarkSeen(
                rewards.Where(static reward => reward.Id == EconomyManager.GuildsTrophy).Sum(static won => won.Quantity)
            );
        DedidAdozavTaxonomy.TrackRewardsFlow(isOver: true, level);
        if (_tower.Experiment.IsOn("show_interstitial_after_rewards"))
            await ShowInterstitial(afterRewardsFlow: true, level);
    }

    /// <summary>Between some levels there is an advertisement, for who sees any.</summary>
    public Task ShowInterstitialAfter(int level) =>
        _tower.Experiment?.GetJSONVariable<int[]>("levels_to_show_interstitial_after")?.Contains(level) == true
            ? ShowInterstitial(afterRewardsFlow: false, level)
            : Task.CompletedTask;

    /// <summary>Whoever has been there knows that it is open.</summary>
    public void OnScreenClosed()
    {
        if (_tower.ChallengeModel is not { Id: var running })
            return;
        Model.IntroducedEvent = running;
        Save();
    }

    /// <summary>Without a connection. Whoever is in the tower when it closes is told so.</summary>
    public DialogController? ShowError() =>
        !_tower.IsChallengeActive ? null
        : _tower.IsOnItsWay ? _dialogs.SpawnVerdictDialog(Verdict.Open)
        : _dialogs.SpawnFailureDialog(_tower.WhenKnown);

    /// <param name="hasWon">Whether the player had prizes then. They are his already, or will be in a minute.</param>
    public DialogController? ShowEventEnded(bool hasWon)
    {
        var dialog = _dialogs.SpawnStandardDialog(
            // The player may come back when the next one is open.
            _tower.IsChallengeActive
                ? "TowerPrizesOfLast"
            : hasWon ? "TowerClosed"
            : "TowerClosedWithoutPrizes"
        );
        if (dialog is not null)
        {
            Model.ClimbedEvent = 0;
            Save();
        }
        return dialog;
    }

    public Task WhenKnown(DeepLinkParameters parameters) => _tower.WhenEventsKnown;

    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        _tower.IsChallengeActive ? LinkGoal.Elsewhere : LinkGoal.NowhereBecause("TowerClosedWithoutPrizes");

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        AttemptToEnterDedidAdozav(SurfacingPoint.Notification);
        return Task.CompletedTask;
    }

    protected override void InitializeDefaults() => _unseen = [];

    private static IReadOnlyList<PackageProductResponse> ProductsOf(
        IEnumerable<DedidAdozavRewardWithQuantity> rewards
    ) =>
        [
            .. rewards.Select(static reward => new PackageProductResponse
            {
                ProductIdentifier = reward.Id,
                Quantity = reward.Quantity,
            }),
        ];

    /// <summary>Whoever leaves for the store leaves the tower.</summary>
    private static Price PriceOf(int? coins) => new(coins ?? 0, "dedid_adozav") { LeadsToStore = false };

    /// <param name="isDone">Where only the answer was lost, what it said is known.</param>
    private async Task<Verdict> Buy(int? coins, Func<Task<DedidAdozavUserGoalData?>> buy, Func<bool> isDone)
    {
        var price = PriceOf(coins) with { MayBePaid = _tower.IsOnItsWay };
        var verdict = await _economy.Pay(price, async () => await buy() is not null || isDone() ? Verdict.Taken
            : _tower.IsOnItsWay ? Verdict.Open
            : Verdict.Refused);
        if (verdict == Verdict.Explained)
            DedidAdozavTaxonomy.TrackPlayerHasInsufficientCoins(price.Count);
        return verdict;
    }

    private async Task JoinRecommendedGuild(GuildModel? guild, Action closeOffer)
    {
        var clubs = _clubs()!;
        var isIn = await clubs.TryJoin(guild, JoinSource.DedidAdozav);
        closeOffer();
        if (!isIn)
            return;
        DedidAdozavTaxonomy.TrackPlayerJoinsClubViaOneClickJoinFlow();
        await clubs.ShowJoined(isIn);
    }

    private async Task EnterForFree(SurfacingPoint from)
    {
        DedidAdozavTaxonomy.TrackPlayerEnters(from, cost: 0);
        await _tower.PaidEntry().WrapWithLoadingPage(_dialogs);
        // Whoever has had his free climb on another device is asked first.
        if (!_tower.IsChallengeActive)
            ShowEventEnded(hasWon: false);
        else if (_tower is { IsClimbing: false, IsNextClimbFree: true })
            ShowError();
        else
            AttemptToEnterDedidAdozav(from);
    }

    private async Task ShowInterstitial(bool afterRewardsFlow, int level)
    {
        if (_ads() is not { } ads)
            return;
        DedidAdozavTaxonomy.TrackPlayerViewsAd(beforeAd: true, afterRewardsFlow, level);
        await ads.ShowInterstitial(null, "DedidAdozav");
        DedidAdozavTaxonomy.TrackPlayerViewsAd(beforeAd: false, afterRewardsFlow, level);
    }

    /// <summary>The game may be closed at any moment, and the tower then close while the player is away.</summary>
    private void RememberClimb()
    {
        if (_tower.ChallengeModel is not { Id: var running })
            return;
        var isClimbing = _tower.UserGoalData is { CurrentLevel: > 1, IsBust: false };
        // Of the end of an earlier one the player may still have to be told.
        if (isClimbing == (Model.ClimbedEvent == running))
            return;
        Model.ClimbedEvent = isClimbing ? running : 0;
        Save();
    }

    private async Task<bool> ShouldShowEventEnded()
    {
        await Task.WhenAll(WhenInitialized, _tower.WhenEventsKnown);
        return Model.ClimbedEvent > 0 && _tower.ChallengeModel?.Id != Model.ClimbedEvent;
    }

    private ShownPopup? ShowEndOfClimb()
    {
        var climbed = Model.ClimbedEvent;
        return ShowEventEnded(hasWon: true) is { } dialog
            ? new(dialog, () => Save(model => model.ClimbedEvent = climbed))
            : null;
    }

    private async Task<bool> ShouldShowEventStarted()
    {
        await Task.WhenAll(WhenInitialized, _tower.WhenEventsKnown);
        return _tower is { IsChallengeActive: true, IsClimbing: false }
            && Model.IntroducedEvent != _tower.ChallengeModel!.Id;
    }

    private DialogController? ShowEventStarted()
    {
        var dialog = _dialogs.SpawnDialogWithData<DedidAdozavPaidEntryDialogViewModel>(SurfacingPoint.PopUpDialog);
        if (dialog is not null)
        {
            Model.IntroducedEvent = _tower.ChallengeModel?.Id ?? 0;
            Save();
        }
        return dialog;
    }
}

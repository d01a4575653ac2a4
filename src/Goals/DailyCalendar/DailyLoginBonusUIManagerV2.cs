/*
 * Decides where the weekly login calendar appears and presents what a claim has brought. Popup,
 * store sections and tab text are judged from the claim state each time they are asked for. A
 * claim event leads to Show, which filters the products, handles timed powerups, asks for a fresh
 * inventory and opens the rewards show with offers of a scene and a club. The week's cells get
 * icons and explanations here, and the month's cells the GiftShow. The only state that changes
 * here is whether the game board has been reached, and logout clears it.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Brings the calendar to the player: by itself once a day after a game, in the store, and with what came of it.</summary>
public sealed class DailyLoginBonusUIManagerV2
    : InjectableBase,
        IPopupSource,
        IStoreFeature,
        IEventSubscriber<DailyLoginBonusClaimEventV2>,
        IEventSubscriber<DidNavigateEvent>
{
    /// <summary>
    /// Used both to register the popup and to look up when it was last shown. The two must agree,
    /// or the once-a-day check reads another entry.
    /// </summary>
    private const string PopupKey = "DailyLoginV2";

    private static readonly StoreSectionPackagesModel Section = SectionOf(StoreSectionType.DailyLoginBonusV2);

    private static readonly StoreSectionPackagesModel TakenSection = SectionOf(
        StoreSectionType.DailyLoginBonusCollapsedV2
    );

    private static readonly StoreSectionPackagesModel SceneSection = SectionOf(StoreSectionType.DailyLoginBonusW2EV2);

    private readonly DailyLoginBonusManagerV2 _calendar;
    private readonly DailyLoginBonusManagerV1 _month;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly EconomyManager _economy;
    private readonly RewardsUIManager _shows;
    private readonly MysteryBoxManager _boxes;
    private readonly IProtoDatabase _rows;
    private readonly WatchToEarnUIManager _scenes;
    private readonly Func<IGiftClubs?> _clubs;
    private readonly Func<PopupEventsManager> _popups;

    /// <summary>Since the game has opened. Whoever comes for words finds nothing before them.</summary>
    private bool _hasBeenAtBoard;

    /// <param name="clubs">Made later, as the popups.</param>
    public DailyLoginBonusUIManagerV2(
        DailyLoginBonusManagerV2 calendar,
        DailyLoginBonusManagerV1 month,
        DialogManager dialogs,
        NavigationManager navigation,
        EconomyManager economy,
        RewardsUIManager shows,
        MysteryBoxManager boxes,
        IProtoDatabase rows,
        WatchToEarnUIManager scenes,
        Func<IGiftClubs?> clubs,
        Func<PopupEventsManager> popups
    )
    {
        (_calendar, _month) = (calendar, month);
        (_dialogs, _navigation, _economy) = (dialogs, navigation, economy);
        (_shows, _boxes, _rows, _scenes) = (shows, boxes, rows, scenes);
        (_clubs, _popups) = (clubs, popups);
        Init(calendar, month, dialogs, navigation, economy, shows, boxes, scenes);
    }

    public bool IsPopupVariantEnabled => _calendar.Optimization.IsOn("auto_popup_shown");

    public IEnumerable<PopupConfig> Popups => [new(PopupKey, ShouldShowPopup, ShowPopup)];

    /// <summary>First of all while a gift waits, and small at the end after that, beside a scene for coins.</summary>
    public IEnumerable<StoreSectionPackagesModel> StoreSections =>
        _calendar is { IsAvailable: true, IsTodaysRewardClaimed: false } ? [Section]
        : _calendar.IsAvailable ? [TakenSection, .. SceneSections]
        : _month.HasCollectedToday && _month.StoreSections.Any() ? SceneSections
        : [];

    /// <summary>
    /// Empty when no scene is valid for this place, so the sections built from it simply lack that
    /// entry.
    /// </summary>
    private StoreSectionPackagesModel[] SceneSections =>
        _scenes.IsValid(WatchToEarnSurfacingPoint.DailyBonus) ? [SceneSection] : [];

    /// <summary>With a gift comes the offer of coins for a scene.</summary>
    public RewardsShow GiftShow =>
        new() { WatchToEarnButtonAction = FindScene(), WatchToEarnRewardAmount = SceneCoins };

    /// <summary>
    /// Read anew on each use: once when the show is put together, and again when the click is
    /// counted.
    /// </summary>
    private int SceneCoins => _scenes.GetCoinRewardAmount(WatchToEarnSurfacingPoint.DailyBonus);

    /// <summary>
    /// The same condition as for the large store section, so the tab carries its text just as long
    /// as the week's gift waits.
    /// </summary>
    public string? TabText =>
        _calendar is { IsAvailable: true, IsTodaysRewardClaimed: false } ? LocMain.Text("login_gift") : null;

    public DialogController? ShowPopup()
    {
        // Comes before the dialog, so that the week is marked as open in the model. If the app
        // ends before it is closed, the saved mark returns as WasLeftOpen at the next start, and
        // the popup may come a second time that day. The call also clears the present WasLeftOpen,
        // so this happens once.
        _calendar.HandleOpened();
        return _dialogs.SpawnDialogWithData<DailyLoginBonusCardV2ViewModel>();
    }

    /// <summary>Of what a day gives, or the week.</summary>
    public IAssetRef<object>? GetIcon(DailyLoginRewardModel? reward) =>
        reward switch
        {
            null => null,
            { Thumbnail: { Length: > 0 } look } => _boxes.GetAlternateIconAsset(look),
            { ProductIdentifier: { } product } => _rows
                .GetDataByTypeAndId<ProtoCoinProductDefinition>(product)
                ?.IconRef,
            _ => null,
        };

    /// <summary>What a day gives, or what may be in its box.</summary>
    public IReadOnlyList<TooltipListData> Explain(DailyLoginRewardModel? reward) =>
        reward switch
        {
            { RollPreview: { Count: > 0 } preview } =>
            [
                .. preview
                    // Trophies say nothing to who doesn't know of clubs yet.
                    .Where(item => item.Name.Value != PreviewItemType.ClubTrophy || _clubs() is { IsKnown: true })
                    .Select(static item => item.HintLine),
            ],
            { ProductIdentifier: { } product } =>
            [
                new(
                    GetIcon(reward),
                    LocMain.Key("mystery_box_item_description"),
                    new Dictionary<string, object?>
                    {
                        ["item_name"] = _economy.GetOrAddCoinProduct(product).GetLocalizedProductName(),
                        ["item_amount_value"] = EconomyManager.IsProductTimedPowerup(product)
                            ? LocTimeUtils.SecondsAsFormattedString(reward.Amount, 2)
                            : reward.Amount,
                    }
                ),
            ],
            _ => [],
        };

    public void OnEvent(DailyLoginBonusClaimEventV2 eventData) =>
        Show(eventData.Response).DoNotAwait(Log<DailyLoginBonusUIManagerV2>.Instance);

    /// <summary>
    /// Once true it stays true: leaving the board for another route doesn't undo it, only logout
    /// does.
    /// </summary>
    public void OnEvent(DidNavigateEvent eventData) =>
        _hasBeenAtBoard |= eventData.ToRoute.RouteName == NavigationRoute.Gameboard;

    private static bool IsTrophy(PackageProductResponse line) => line.ProductIdentifier == EconomyManager.GuildsTrophy;

    /// <summary>
    /// The sections differ only in their type; the package section inside has the same name and
    /// type in all of them.
    /// </summary>
    private static StoreSectionPackagesModel SectionOf(StoreSectionType type) =>
        new(type, [new StorePackageSectionModel("DailyLoginV2", StorePackageSectionType.Default)]);

    protected override void InitializeInternal()
    {
        Events.Add<DailyLoginBonusClaimEventV2>(this);
        Events.Add<DidNavigateEvent>(this);
    }

    /// <summary>
    /// Whoever logs in next must reach the board before the popup may come.
    /// </summary>
    protected override void DoLogout() => _hasBeenAtBoard = false;

    /// <summary>Once for each gift. Yesterday's calendar doesn't know today's.</summary>
    private async Task<bool> ShouldShowPopup()
    {
        // These checks need no request, so they stand before the fetch and spare it when the popup
        // can't come anyway.
        if (!IsPopupVariantEnabled || !_hasBeenAtBoard || !_navigation.IsAtGames)
            return false;
        // Awaited because the claim status and the limits of the day, both read below, may change
        // with it. It ends also when the fetch fails; then what is known already decides.
        await _calendar.FetchIfOutdated();
        // The last showing is kept in milliseconds, IsToday wants seconds. If the day ends at
        // 200000, it began at 113600: a popup shown at 150000000 ms, or 150000 s, was today's and
        // holds this one back, while one shown at 100000 s doesn't. Before the week has begun
        // IsToday is false, so an earlier showing holds nothing back.
        return _calendar is { IsAvailable: true, IsTodaysRewardClaimed: false }
            && (
                _calendar.WasLeftOpen
                || !_calendar.IsToday(_popups().GetShownPopupData(PopupKey).LastShownTimeMS.Value / 1000)
            );
    }

    private async Task Show(DailyLoginBonusV2ClaimResponse response)
    {
        // Read once and used for the whole show, so filtering, offer and marking agree even if the
        // clubs become known while the show is open.
        var clubs = _clubs() is { IsKnown: true } known ? known : null;
        // A missing reward or product list becomes an empty list. Without a daily gift the method
        // ends here, before any powerup is handled or a show opened.
        if (ProductsOf(response.GrantedDailyReward) is not { Count: > 0 } gift)
        {
            Log<DailyLoginBonusUIManagerV2>.Error("daily_login_v2: claim response contained no valid rewards");
            return;
        }
        // Most safely treated as optional: without a bonus the list is empty, no bonus view is
        // counted and no box look is passed to the show.
        var bonus = ProductsOf(response.GrantedBonusReward);
        List<PackageProductResponse> all = [.. gift, .. bonus];
        var look = _calendar.BonusReward?.Thumbnail;
        // Not added here: what is told once more was counted before.
        foreach (var line in all)
            if (line.ProductIdentifier is { } id && EconomyManager.IsProductTimedPowerup(id))
                _economy.HandleTimedPowerupReward(id, line.Quantity);
        // Not awaited, so the show opens without waiting for the inventory.
        _economy.FetchCurrentUserInventory().DoNotAwait(Log<DailyLoginBonusUIManagerV2>.Instance);
        if (bonus.Count > 0)
            DailyLoginBonusV2Taxonomy.RewardsView();
        MarkTrophiesSeen();
        // Null when clubs aren't known or have no offer; the show then gets no club.
        var offer = clubs?.FindOffer();
        // Whoever has come to play sees gift and box on one page.
        await _shows.ShowRewards(
            all,
            bonus.Count > 0 ? look : null,
            GiftShow with
            {
                ShowOnlySummary = true,
                Club = offer is null ? null : offer with { Join = JoinClub },
            }
        );

        // The trophies come along into the new club.
        async Task JoinClub()
        {
            // This is the Join of the offer that was found. The show holds a copy whose Join is
            // JoinClub, so the method doesn't call itself, and as it is reached only through that
            // copy, the offer can't be null here.
            await offer.Join();
            MarkTrophiesSeen();
        }

        // Adds up the trophies of gift and bonus: 5 and 10 are marked as 15. Without known clubs
        // nothing is marked.
        void MarkTrophiesSeen() => clubs?.MarkTrophiesSeen(all.Where(IsTrophy).Sum(static line => line.Quantity));

        // Trophies say nothing to who doesn't know of clubs yet.
        List<PackageProductResponse> ProductsOf(DailyLoginBonusV2GrantedReward? granted) =>
            [.. (granted?.Products ?? []).Where(line => clubs is not null || !IsTrophy(line))];
    }

    /// <summary>
    /// Null when there is no scene to offer, which leaves the show's button without an action.
    /// </summary>
    private Action? FindScene() =>
        _scenes.FindOffer(WatchToEarnSurfacingPoint.DailyBonus) is { } watch
            ? () =>
            {
                // Counted before the scene starts, so it counts clicks and not scenes watched to
                // the end.
                DailyLoginBonusV2Taxonomy.W2EClick(rewardFlow: true, SceneCoins);
                watch();
            }
            : null;
}

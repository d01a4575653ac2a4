/*
 * Claims the prizes of reached tiers and levels, and shows the pages, banners and badge that
 * belong to them. Hublet events only raise banners; claiming starts with
 * ClaimUnclaimedAchievements, which the level-up popup also calls and which keeps its current run
 * in _run. Such a run claims tier by tier, fetches progress and inventory anew, then claims the
 * levels and shows the level-up. Events about progress, inventory and seen marks lead to
 * UpdateButton, which compares with _shownBadge and tells the home bar only of a change.
 */
using System.Globalization;
using Brisko.Core.Util;
using Lexaloo.Common.Time;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>
/// Brings the player the pages of what he has reached, and shows him the levels to which they lead, where he looks at his
/// achievements. In a game a banner says that he has reached something.
/// </summary>
public sealed class AchievementsUIManager
    : InjectableBase,
        IPopupSource,
        IHomeBarFeature,
        IThingSource,
        IEventSubscriber<AchievementProgressedHubletEvent>,
        IEventSubscriber<AchievementTierCompletedHubletEvent>
{
    private readonly AchievementsManager _achievements;
    private readonly EconomyManager _economy;
    private readonly UserManager _users;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly GameboardManager _gameboard;
    private readonly FeatureProgressionManager _features;
    private readonly FTUEUIManager _introductions;

    /// <summary>Prizes are claimed by one run at a time, so that each has its dialog once.</summary>
    private Task _run = Task.CompletedTask;

    /// <summary>
    /// Whether the button was shown and with what count, as last told to the home bar. It starts as
    /// (false, 0), so a hidden button without news sends nothing.
    /// </summary>
    private (bool, int) _shownBadge;

    public AchievementsUIManager(
        AchievementsManager achievements,
        EconomyManager economy,
        UserManager users,
        DialogManager dialogs,
        NavigationManager navigation,
        GameboardManager gameboard,
        FeatureProgressionManager features,
        FTUEUIManager introductions
    )
    {
        (_achievements, _economy, _users, _gameboard) = (achievements, economy, users, gameboard);
        (_dialogs, _navigation, _features, _introductions) = (dialogs, navigation, features, introductions);
        // The fields are set before this, since the handlers that InitializeInternal subscribes
        // read them.
        Init(achievements, economy, users, dialogs, navigation, gameboard, features, introductions);
    }

    public string HomeBarButtonId => "AchievementsButton";

    public bool ShowsHomeBarButton => _achievements.IsFeatureUnlocked;

    public NotificationBadgeModel HomeBarBadge => NotificationBadgeModel.Of(RedBadgeLocation.Achievements, BadgeCount);

    /// <summary>The same on the player's profile.</summary>
    public NotificationBadgeModel ProfileBadge =>
        NotificationBadgeModel.Of(RedBadgeLocation.GamesListProfileYourInfoAchievements, BadgeCount);

    public IEnumerable<PopupConfig> Popups =>
        [
            new("AchievementsUnlockFTUE", ShouldShowAchievementsUnlockDialog, ShowAchievementsUnlockFtueDialog, () =>
            {
                // Both marks must be forgotten together: while the launch introduction counts as
                // shown, ShouldShowAchievementsUnlockDialog would mark this dialog as seen again.
                _features.ForgetAchievementsUnlockDialog();
                _achievements.ForgetAchievementLaunchFtue();
            }),
            new(
                "AchievementsLaunchFTUE",
                // That they are there is told first, however long its answer takes.
                () =>
                    _features.HasSeenAchievementsUnlockDialog
                    && _achievements
                        is {
                            IsFeatureUnlocked: true,
                            AchievementLaunchFTUEShown: false,
                            HasSeenAchievementCompleteFTUE: false
                        },
                () => ShowIntroduction("introduction ", OpenFromHomeBar),
                _achievements.ForgetAchievementLaunchFtue
            ),
            new(
                "AchievementLevelUp",
                () => _achievements.IsFeatureUnlocked && _achievements.UnclaimedLevelUps.Any(),
                () => ClaimUnclaimedAchievements().DoNotAwait(Log<AchievementsUIManager>.Instance)
            ),
        ];

    public int BadgeCount => _achievements.ListBadgeCount + _achievements.MapBadgeCount;

    public void OpenFromHomeBar()
    {
        AchievementsTaxonomy.TrackHUDButtonClicked();
        _navigation.NavigateTo(NavigationRoute.AchievementList);
    }

    /// <summary>A level brings it.</summary>
    public Action? GetWayTo(string productId) =>
        _achievements.IsFeatureUnlocked && _achievements.GetLevelWith(productId) is { } level
            ? () =>
                _navigation.NavigateTo(
                    NavigationRoute.AchievementList,
                    new AchievementNavigationRouteParameters { ShowMap = true, LevelToScroll = level }
                )
            : null;

    /// <summary>Says what achievements are good for.</summary>
    /// <param name="source">For what is counted.</param>
    public DialogController? ShowIntroduction(string source, Action? goOn = null) =>
        _introductions.ShowMultiPanelDialog(
            "ftue_config_achievement_new",
            new()
            {
                OnViewed = () => AchievementsTaxonomy.TrackAchievementFTUEView(source),
                OnSeen = _achievements.MarkAchievementLaunchFtueSeen,
                OnContinue = goOn,
            }
        );

    /// <summary>Brings the pages of each tier that waits, and then whatever levels they lead to.</summary>
    public Task ClaimUnclaimedAchievements()
    {
        // While a run is under way, callers get its task and wait with it. IsCompleted is also
        // true for a run that failed, so an error doesn't block the next one. When the feature is
        // locked nothing is claimed, and the last task is handed back.
        if (_achievements.IsFeatureUnlocked && _run.IsCompleted)
            _run = Claim();
        return _run;
    }

    /// <summary>Gives what waits for a level. Without an answer it comes later by itself.</summary>
    public async Task<bool> ClaimPrize(int level)
    {
        // False has two meanings: here nothing waits for the level and the player sees nothing,
        // while below the claim got no answer and a dialog says so.
        if (_achievements.GetUnclaimedPrize(level) is not { } prize)
            return false;
        if (await _economy.ClaimClaimableInventoryItems([prize.Id]).WrapWithLoadingPage(_dialogs) is not null)
            return true;
        _dialogs.SpawnStandardDialog("AchievementsClaimErrorMessageDialog");
        return false;
    }

    public void OnEvent(AchievementProgressedHubletEvent eventData)
    {
        var news = eventData.Progress;
        // The order matters: TryCountBanner is asked last, so that news which can't be shown
        // anyway never reaches it.
        if (
            !_features.HasSeenAchievementsUnlockDialog
            || _achievements.GetAchievementModel(news.AchievementId) is not { } achievement
            || !_achievements.TryCountBanner()
        )
            return;
        ShowBanner(
            achievement,
            AchievementTexts.GetTitle(achievement),
            news.Index,
            news.CumulativeScore,
            news.CumulativeTargetScore
        );
    }

    /// <summary>The pages wait in the reading room.</summary>
    public void OnEvent(AchievementTierCompletedHubletEvent eventData)
    {
        // Unlike mere progress, a finished tier is shown without asking TryCountBanner. Its target
        // is passed as score and as goal, which makes ShowBanner rank it as won.
        var tier = eventData.Tier;
        if (
            _features.HasSeenAchievementsUnlockDialog
            && _achievements.GetAchievementModel(tier.AchievementId) is { } achievement
        )
            ShowBanner(
                achievement,
                LocMain.Text("achievement_reached_banner", AchievementTexts.GetTitle(achievement)),
                tier.Index,
                achievement.GetTarget(tier.Index),
                achievement.GetTarget(tier.Index)
            );
    }

    protected override void InitializeDefaults() => _shownBadge = default;

    protected override void InitializeInternal()
    {
        Events.Add<AchievementProgressedHubletEvent>(this);
        Events.Add<AchievementTierCompletedHubletEvent>(this);
        // Each of these four can change the count or whether the button is there. They may come in
        // quick succession, and UpdateButton drops those that change nothing.
        Events.Add<AchievementsProgressUpdatedEvent>(UpdateButton);
        Events.Add<AchievementsMarkAsSeenEvent>(UpdateButton);
        Events.Add<InventoryUpdatedEvent>(UpdateButton);
        Events.Add<InventoryBalanceUpdatedEvent>(UpdateButton);
    }

    /// <summary>
    /// A score of 3 with a target of 10 ranks as progress, 10 of 10 as won. The way back to the
    /// game is looked up when the banner is clicked, not when it appears.
    /// </summary>
    private void ShowBanner(AchievementModel achievement, string title, int tier, int score, int target)
    {
        AchievementsTaxonomy.TrackAchievementInlineNotificationView(achievement.Id);
        new ProgressBarInlineNotificationConfig
        {
            Title = title,
            Message = AchievementTexts.GetDescription(achievement, tier),
            Progress = score,
            Goal = target,
            Icon = AssetRef.Of(achievement.Icon),
            Rank = score < target ? BannerRank.Progress : BannerRank.Won,
            ClickHandler = () =>
                _navigation.NavigateTo(
                    NavigationRoute.AchievementList,
                    new AchievementNavigationRouteParameters { BackNavigationParams = _gameboard.GetWayBack() }
                ),
        }.Show();
    }

    private void UpdateButton()
    {
        // Going from (true, 2) to (true, 3) is told once; further events that leave it at (true,
        // 3) end here.
        if (_shownBadge == (ShowsHomeBarButton, BadgeCount))
            return;
        // Stored before the dispatch, so that a handler which leads back here finds nothing left
        // to tell.
        _shownBadge = (ShowsHomeBarButton, BadgeCount);
        GameEventBus.Instance.Dispatch(HomeBarNeedsUpdateEvent.Instance);
    }

    /// <summary>
    /// Asking can also change something: a player whose launch introduction is known to be shown
    /// gets the unlock dialog marked as seen before the question is passed on.
    /// </summary>
    private Task<bool> ShouldShowAchievementsUnlockDialog()
    {
        // The device forgets it when the player logs out, or is new.
        if (_achievements.AchievementLaunchFTUEShown && !_features.HasSeenAchievementsUnlockDialog)
            _features.MarkAchievementsUnlockDialogAsSeen();
        return _features.ShouldShowAchievementsUnlockDialog();
    }

    private DialogController? ShowAchievementsUnlockFtueDialog()
    {
        var dialog = _dialogs.SpawnDialogWithData<AchievementsFeatureUnlockedViewModel>();
        // Without a dialog neither mark is set, so the popup can be tried again.
        if (dialog is null)
            return null;
        _features.MarkAchievementsUnlockDialogAsSeen();
        // Whoever wants to hear more goes there.
        _achievements.MarkAchievementLaunchFtueSeen();
        return dialog;
    }

    /// <summary>The next pages come while the player looks at the last, so that he doesn't wait between them.</summary>
    private async Task Claim()
    {
        // The pages show the book before and after a claim, so it has to be known before the first
        // one.
        await _achievements.WhenBookKnown;
        // The player is remembered to notice a change of login after each long wait. The finished
        // task lets the first round pass its wait for a previous page.
        var (isSkipped, hasClaimed, player, shown) = (false, false, _users.CurrentUserId, Task.CompletedTask);
        // A copy, because claiming changes what is unclaimed while the loop runs, and the last
        // item must stay the last for the skip below.
        var items = _economy.UnclaimedAchievements().ToList();
        foreach (var item in items)
        {
            // Read right before and after the claim, not after the wait for the previous page, so
            // that each page shows its own step, such as from 3 of 10 to 5 of 10.
            var before = _achievements.Book;
            var isClaimed = await _economy.ExtendedClaimClaimableInventoryItems([item.Id]) is not null;
            var after = _achievements.Book;
            // Keeps two pages from being open at once. It must also come before isSkipped is read,
            // since the page awaited here may set it.
            await shown;
            // Somebody else has logged in while one was shown.
            if (player != _users.CurrentUserId)
                return;
            if (!isClaimed)
            {
                AchievementsTaxonomy.TrackAchievementClaimError(item.Data.AchievementId, item.Id);
                // Ends the claiming of tiers but not the run: items behind this one stay
                // unclaimed, while earlier ones are still followed by the fetch and the levels.
                break;
            }
            hasClaimed = true;
            AchievementsTaxonomy.TrackAchievementClaimed(item.Data);
            UpdateButton();
            // Only the page is left out in these cases; the prize has been claimed above. So after
            // a skip the remaining items are still claimed, silently.
            if (
                isSkipped
                || !_achievements.CanShowMoreDialogsToday
                || _achievements.GetAchievementModel(item.Data.AchievementId ?? 0) is not { } achievement
                || item.Data.AchievementTierIndex is not { } tier
            )
                continue;
            // Sets a local that the next rounds read. With three items, a skip on the first page
            // leaves out the pages of the second and third, though the second may already be
            // claimed by then.
            Action? skip = item == items[^1] ? null : () => isSkipped = true;
            var reached = new ReachedAchievement(new(achievement, tier), before, after, skip);
            // Kept and not awaited, so that the next round can claim while this page is read.
            shown = _dialogs.ShowUntilRead(() =>
                _dialogs.SpawnDialogWithData<AchievementsClaimDialogViewModel>(reached)
            );
            if (!shown.IsCompleted)
                _achievements.MarkDialogShown();
        }
        if (hasClaimed)
            // What a claim has brought is known with the next inventory.
            await Task.WhenAll(_achievements.FetchAchievementProgress(), _economy.FetchCurrentUserInventory());
        // The fetch may have taken long, and the levels below must not be claimed for somebody
        // else.
        if (player != _users.CurrentUserId)
            return;
        long[] steps = [.. _achievements.UnclaimedLevelUps.Select(static item => item.Id)];
        // Started without waiting. If this run has claimed a tier, the level-up doesn't wait for
        // the answer; otherwise it is shown only when the claim has succeeded. Without steps this
        // is false at once.
        var claim = ClaimLevelUps(steps);
        // What pages have just brought is sure, and comes right behind them.
        var isHigher = steps.Length > 0 && (hasClaimed || await claim);
        await shown;
        if (player != _users.CurrentUserId)
            return;
        TellLevel();
        if (isHigher)
            await ShowLevelUp();
        // Keeps the run open until the answer is there, so that no new run starts meanwhile and
        // claims the same levels again.
        await claim;
    }

    /// <summary>
    /// An empty list sends no request and gives false, as does a claim without an answer.
    /// </summary>
    private async Task<bool> ClaimLevelUps(long[] steps) =>
        steps.Length > 0 && await _economy.ExtendedClaimClaimableInventoryItems(steps) is not null;

    private async Task ShowLevelUp()
    {
        // The back end tells when with the next login.
        if (_users.CurrentUser?.UserData is { } data)
            (data.LevelUpDates ??= []).TryAdd(
                _achievements.PlayerLevel.ToString(CultureInfo.InvariantCulture),
                TimeUtils.ServerDateTime().ToString("O", CultureInfo.InvariantCulture)
            );
        AchievementsTaxonomy.TrackAchievementLevelUpDialogView();
        // Fixed before the dialog is asked for, so that it shows this level even if it is spawned
        // later.
        var level = _achievements.PlayerLevel;
        await _dialogs.ShowUntilRead(() => _dialogs.SpawnDialogWithData<AchievementsMapLevelUpViewModel>(level));
    }

    private void TellLevel()
    {
        // Tells those who listen for changed users that the player himself has changed. With
        // nobody logged in, only the button is updated.
        if (_users.CurrentUser is { } self)
            GameEventBus.Instance.Dispatch(new UsersUpdatedEvent(new HashSet<Pid> { self.BriskoAccountId }));
        UpdateButton();
    }
}

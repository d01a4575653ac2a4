/*
 * Decides what the clubs' tab shows and which badge the tab carries. A data flow runs UpdateState
 * whenever membership, unlocking or flag data change, and it picks one GuildScreenState for the
 * view. UpdateTabBadge runs apart from it, on a wider set of events and observables. Arriving on
 * the screen selects the inner tab, announces the visit and may show a prize from a club that the
 * player has left; that prize is tried again when the state or the leagues become known late.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The clubs' tab: the player's own club, or those that he can join.</summary>
public sealed class GuildsScreenViewModel
    : ScreenViewModel,
        IBackButtonHandler,
        IEventSubscriber<ConversationMessagesUpdatedEvent>
{
    /// <summary>
    /// Also marks that the set-up has been done; see InitializeInternal.
    /// </summary>
    private DataFlowAction? _stateFlow;

    /// <summary>
    /// Starts as loading, so that the first known state counts as leaving it and UpdateState tries
    /// the late prize.
    /// </summary>
    public GuildScreenState GuildScreenState { get; private set; } = GuildScreenState.LoadingGuild;

    public static LeaderboardNotice LockedNotice =>
        new(
            "guilds_locked",
            new("stickers/locked"),
            static () => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games),
            ModelRoot.FeatureProgressionManager.MovesFor(MilestoneFeatureNames.Clubs)
        );

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    /// <summary>
    /// What waits for members besides the talk: today's puzzle, a boost, and the league and the first coins until they have
    /// looked at their club. A number that never goes would hide that somebody has written.
    /// </summary>
    private static bool[] News =>
        Guilds.HasValidCurrentGuild
            ?
            [
                ModelRoot.GuildsDailyPuzzleManager.IsNews,
                ModelRoot.GuildsTrophyUIManager.HasNewBoost,
                !Flows.HasLookedAtOwnClub && ModelRoot.GuildsLeaderboardUIManager.ShouldShowLeaderboardIntroFtue,
                !Flows.HasLookedAtOwnClub && ModelRoot.GuildsStoreUIManager.ShouldShowFTUE,
            ]
            : [];

    private static bool AreClubsLocked =>
        ModelRoot.FeatureProgressionManager.IsFeatureLocked(MilestoneFeatureNames.Clubs);

    private static GuildsUIManager Flows => ModelRoot.GuildsUIManager;

    /// <summary>The key ends a search that shows before it leads elsewhere.</summary>
    public bool OnBackButton() => Object.Below<GuildsDiscoverViewModel>().Any() && Flows.LeaveSearch();

    /// <summary>
    /// Talk outside clubs doesn't count towards this badge.
    /// </summary>
    public void OnEvent(ConversationMessagesUpdatedEvent eventData)
    {
        if (GuildTalk.GuildOf(eventData.ConversationId) is not null)
            UpdateTabBadge();
    }

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) =>
        Flows.IsCurrentRouteOnClubsTab(routeName);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // A screen may be initialized again; going on would subscribe everything twice and lose
        // the first flow undisposed.
        if (_stateFlow is not null)
            return;
        NotificationBadgeModel.BadgeLocation = RedBadgeLocation.Guilds;
        Events.Add<ConversationMessagesUpdatedEvent>(this);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(UpdateTabBadge);
        // Run at once, so the state is worked out before the badge and before the view waits for a
        // first change.
        _stateFlow = new DataFlowAction(
            UpdateState,
            invokeNow: true,
            Guilds.IsInGuildObservable,
            Guilds.IsGuildsUnlockedObservable,
            Guilds.HasValidCurrentGuildObservable,
            Guilds.IsMembershipKnown,
            ModelRoot.FtueFlagManager.FlagDataReady
        );
        Events.Add(ShowLatePrize, ModelRoot.GuildsLeaderboardManager.IsEnabled);
        Events.Add(
            UpdateTabBadge,
            Guilds.IsInGuildObservable,
            Guilds.IsGuildsUnlockedObservable,
            Guilds.CurrentGuildRequests,
            Guilds.RemovedFromGuildName,
            Guilds.GameRequestTimes,
            Guilds.CurrentGuildMetaUpdatedObservable,
            ModelRoot.EconomyManager.HasFetchedPackages,
            Flows.IntroductionsChanged,
            ModelRoot.NavigationManager.CurrentRoute
        );
        UpdateTabBadge();
    }

    protected override void OnScreenNavigatedTo()
    {
        // The tab is selected before the event goes out, so listeners such as the club's page
        // already find the right one.
        Flows.SelectTab(ModelRoot.NavigationManager.CurrentRoute.Value);
        GameEventBus.Instance.Dispatch(GuildsScreenReachedEvent.Instance);
        // A visit while clubs are locked is not noted.
        if (Guilds.IsFeatureUnlocked())
            Flows.TakeNoteOfVisit();
        ShowPrizeOfFormerClub();
    }

    protected override void OnScreenNavigatedFrom() => GameEventBus.Instance.Dispatch(GuildsScreenLeftEvent.Instance);

    protected override void OnDestroyed()
    {
        _stateFlow?.Dispose();
        base.OnDestroyed();
    }

    /// <summary>Members hear of it among what else they are told.</summary>
    private void ShowPrizeOfFormerClub()
    {
        // Only the settled state will do: while loading, the player may still turn out to be a
        // member.
        if (GuildScreenState == GuildScreenState.NotInGuild && Guilds.HasEverJoinedGuild)
            ModelRoot
                .GuildsLeaderboardUIManager.ShowPrizeOfFormerClub()
                .DoNotAwait(Log<GuildsScreenViewModel>.Instance);
    }

    /// <summary>That his club is gone, or that there are leagues, may be known only after he has come.</summary>
    private void ShowLatePrize()
    {
        // Off the screen nothing is lost, as OnScreenNavigatedTo tries again when he comes.
        if (IsCurrentlyOnScreen)
            ShowPrizeOfFormerClub();
    }

    private void UpdateState()
    {
        var before = GuildScreenState;
        // The first match wins. A valid club shows even if the feature counts as locked, and an
        // awaited one shows as loading rather than as none. When the feature is neither unlocked
        // nor reported as locked, the answer isn't known yet, so it stays at loading.
        GuildScreenState =
            Guilds.HasValidCurrentGuild ? GuildScreenState.HasGuild
            : Guilds.IsGuildAwaited ? GuildScreenState.LoadingGuild
            : Guilds.IsFeatureUnlocked() ? GuildScreenState.NotInGuild
            : AreClubsLocked ? GuildScreenState.GuildIsLocked
            : GuildScreenState.LoadingGuild;
        NotifyPropertyChanged(nameof(GuildScreenState));
        // Comes after the new state is set, since the prize depends on it. Later updates don't ask
        // again.
        if (before == GuildScreenState.LoadingGuild)
            ShowLatePrize();
    }

    private void UpdateTabBadge()
    {
        // Each piece of news adds one: a TabBadgeCount of 2 with a new puzzle and a boost gives 4.
        // Below, a number goes before the invitation to join, and that before the dot; with a
        // count of 0, no invitation and 5 unread messages, only a dot shows.
        var count = Flows.TabBadgeCount + News.Count(static isNew => isNew);
        if (!Guilds.IsFeatureUnlocked())
            SetBadgeTypeHide();
        else if (count > 0)
            SetBadgeTypeText(count);
        else if (Flows.ShouldShowNewJoinBadge)
            SetBadgeTypeAnimatedText(LocMain.Text(Guilds.HasEverJoinedGuild ? "guild_join_badge" : "guild_new_badge"));
        else if (Flows.NumUnreadChatMessages > 0 || ModelRoot.GuildsLeaderboardUIManager.HasUnseenResults)
            SetBadgeTypeBlankDot();
        else
            SetBadgeTypeHide();
    }
}

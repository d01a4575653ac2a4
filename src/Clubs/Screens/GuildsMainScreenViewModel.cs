/*
 * Feeds the page of the player's own club: its name, member counts, tabs, badges and hints. Nearly
 * all of it is worked out on reading from shared managers; the page itself keeps just the club it
 * shows and a GuildWelcome. HandleModelRootReady wires events and observables to small notifying
 * methods, so a change in a manager leads to a fresh reading here. Tabs work the same way: a tap
 * or deep link writes GuildsUIManager.SelectedTab, and the observer of that value refreshes the
 * page. TakeGuild brings in a club when one is available or another takes its place.
 */
using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>The player's own club: who it is, its talk and its people.</summary>
public sealed class GuildsMainScreenViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsScreenReachedEvent>,
        IEventSubscriber<GuildsScreenDeeplinkTabEvent>,
        IEventSubscriber<GuildModifiedEvent>,
        IEventSubscriber<GuildMemberListUpdatedEvent>,
        IEventSubscriber<UsersPresenceInfoUpdatedEvent>
{
    /// <summary>
    /// Null until HandleModelRootReady has built it, hence the null checks in handlers outside that
    /// method.
    /// </summary>
    private GuildWelcome? _welcome;

    /// <summary>
    /// Keeps the last club when the player has none any more, since TakeGuild ignores a missing
    /// one; the page does not go blank while the screen around it changes state.
    /// </summary>
    public GuildModel? Guild { get; private set; }

    public string GuildName => Guild?.Name ?? "";

    public int MemberCount => Guild?.MemberCount ?? 0;

    /// <summary>
    /// Counts among the members loaded so far, so it can be too low until the list is complete.
    /// MembersLine decides whether the number is fit to be said.
    /// </summary>
    public int NumMembersOnline => Members.Count(static member => ModelRoot.PresenceManager.IsOnline(member.HqxId));

    /// <summary>How many are online is said once it is known of everybody.</summary>
    public LocKey MembersLine =>
        LocMain.Key(
            Members.Count >= MemberCount
            && Members.All(static member =>
                ModelRoot.UserManager.IsApartFrom(member.HqxId)
                || ModelRoot.PresenceManager.GetLastOnlineTimestamp(member.HqxId) > 0
            )
                ? "guilds_header_members"
                : "guilds_card_members"
        );

    public bool HasLeague => ModelRoot.GuildsLeaderboardManager.IsEnabled.Value;

    public bool HasStore => ModelRoot.GuildsStoreUIManager.ShouldShowStore;

    /// <summary>
    /// Falls back to the chat without touching the stored choice. If Store is stored while the
    /// store is off, this gives Chat, and gives Store again once HasStore is true. Read this, not
    /// the manager's value, to know what is on show.
    /// </summary>
    public GuildsMainTab SelectedTab =>
        ModelRoot.GuildsUIManager.SelectedTab.Value switch
        {
            GuildsMainTab.Leaderboard when !HasLeague => GuildsMainTab.Chat,
            GuildsMainTab.Store when !HasStore => GuildsMainTab.Chat,
            var tab => tab,
        };

    /// <summary>How many want a game, with the day's puzzle, or that there is something to read.</summary>
    public NotificationBadgeModel ChatBadge =>
        MakeBadge(
            GuildsMainTab.Chat,
            ModelRoot.GuildsUIManager.ChatTabBadgeCount + (ModelRoot.GuildsDailyPuzzleManager.IsNews ? 1 : 0),
            ModelRoot.GuildsUIManager.NumUnreadChatMessages > 0
        );

    /// <summary>How many ask to join.</summary>
    public NotificationBadgeModel MembersBadge =>
        MakeBadge(GuildsMainTab.Members, ModelRoot.GuildsUIManager.NumUnreadJoinRequests, hasMore: false);

    /// <summary>A week has ended, trophies count more, or the player hasn't been here yet.</summary>
    public bool HasLeagueNews =>
        SelectedTab != GuildsMainTab.Leaderboard
        && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.GuildsLeaderboard)
        && (
            ModelRoot.GuildsTrophyUIManager.HasNewBoost
            || ModelRoot.GuildsLeaderboardUIManager
                is { HasUnseenResults: true }
                    or { ShouldShowLeaderboardIntroFtue: true }
        );

    /// <summary>How much the player can buy, or that the first coins wait.</summary>
    public NotificationBadgeModel StoreBadge =>
        MakeBadge(
            GuildsMainTab.Store,
            ModelRoot.GuildsStoreUIManager.NewItemsCount,
            ModelRoot.GuildsStoreUIManager.ShouldShowFTUE
        );

    public TooltipData ChatHint => ShowIf(GuildHint.Chat);

    public TooltipData InfoHint => ShowIf(GuildHint.Info);

    public TooltipData MembersHint => ShowIf(GuildHint.Members);

    public TooltipData TrophiesHint => ShowIf(GuildHint.Trophies);

    public TooltipData LeaguesHint => ShowIf(GuildHint.Leagues);

    /// <summary>
    /// Asked anew on each reading, so a changed member list needs a notification but no copy here.
    /// </summary>
    private IReadOnlyList<UserModel> Members => ModelRoot.GuildsManager.GetGuildMembers(Guild);

    public void OnHintHidden(SceneObject hint)
    {
        // The hint points at all members, and any tap follows it.
        if (ModelRoot.GuildsUIManager.Hint.Value == GuildHint.Members)
            ModelRoot.GuildsUIManager.FollowHint(GuildHint.Members);
        // Cleared last, because the test above still needs the old value. The change runs
        // TellHints, which hides the hint's tooltip.
        ModelRoot.GuildsUIManager.Hint.Value = GuildHint.None;
    }

    public void OnChatTabPressed() => PressTab(GuildsMainTab.Chat);

    public void OnMembersTabPressed() => PressTab(GuildsMainTab.Members);

    public void OnLeaderboardTabPressed() => PressTab(GuildsMainTab.Leaderboard);

    public void OnStoreTabPressed() => PressTab(GuildsMainTab.Store);

    public void OnInfoPressed()
    {
        ModelRoot.GuildsUIManager.FollowHint(GuildHint.Info);
        GuildsTaxonomy.TrackGuildInfoWidgetClicked();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsInfo);
    }

    public void OnEvent(GuildsScreenReachedEvent eventData) => _welcome?.Look();

    /// <summary>
    /// Links to tabs that this page doesn't name, such as Create, end at the chat.
    /// </summary>
    public void OnEvent(GuildsScreenDeeplinkTabEvent eventData) =>
        SelectTab(
            eventData.SelectedTab switch
            {
                DeepLinkTab.Leaderboard => GuildsMainTab.Leaderboard,
                DeepLinkTab.Store => GuildsMainTab.Store,
                _ => GuildsMainTab.Chat,
            }
        );

    public void OnEvent(GuildModifiedEvent eventData) => NotifyHeader(eventData.GuildId);

    public void OnEvent(GuildMemberListUpdatedEvent eventData) => NotifyHeader(eventData.GuildId);

    public void OnEvent(UsersPresenceInfoUpdatedEvent eventData) => NotifyMembers();

    protected override void HandleModelRootReady()
    {
        // Needs no data from a parent: the club comes from GuildsManager.
        Initialize();
        // Built before the subscriptions and the first TakeGuild, because they call it and two of
        // the handlers below do so without a null check.
        _welcome = new GuildWelcome(
            ModelRoot.GuildsUIManager,
            ModelRoot.GuildsManager,
            ModelRoot.GuildsLeaderboardUIManager,
            ModelRoot.GuildsStoreUIManager,
            ModelRoot.DialogManager,
            ModelRoot.ActiveTooltipManager,
            ModelRoot.Find<PopupEventsTriggersManager>()
        );
        Events.Add<GuildsScreenReachedEvent>(this);
        Events.Add<GuildsScreenDeeplinkTabEvent>(this);
        Events.Add<GuildModifiedEvent>(this);
        Events.Add<GuildsLeaderboardConfigUpdatedEvent>(NotifyEverything);
        Events.Add<GuildMemberListUpdatedEvent>(this);
        Events.Add<UsersPresenceInfoUpdatedEvent>(this);
        Events.Add<ConversationMessagesUpdatedEvent>(NotifyNews);
        Events.Add<InventoryUpdatedEvent>(NotifyNews);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(NotifyNews);
        Events.Add(TellHints, ModelRoot.GuildsUIManager.Hint);
        Events.Add(NotifyEverything, ModelRoot.GuildsLeaderboardManager.IsEnabled);
        Events.Add(
            NotifyNews,
            ModelRoot.GuildsManager.CurrentGuildRequests,
            ModelRoot.GuildsManager.GameRequestTimes,
            ModelRoot.GuildsTrophyManager.BoostState,
            ModelRoot.GuildsUIManager.IntroductionsChanged
        );
        // Either observable may change first or both for the same club; TakeGuild lets a repeated
        // call pass without effect.
        Events.Add(
            TakeGuild,
            ModelRoot.GuildsManager.IsInGuildObservable,
            ModelRoot.GuildsManager.HasValidCurrentGuildObservable
        );
        // The club may be known already, in which case no change would announce it.
        TakeGuild();
        // A new tab changes the badges too, as the badge of the open tab is hidden. The welcome
        // looks last, when the tab is settled.
        Events.Add(
            () =>
            {
                NotifyPropertyChanged(nameof(SelectedTab));
                NotifyNews();
                _welcome.Look();
            },
            ModelRoot.GuildsUIManager.SelectedTab
        );
        // The player's rank or the club's data may change what there is to tell him, so the
        // welcome is shown again, not merely looked at.
        Events.Add(
            () =>
            {
                NotifyNews();
                _welcome.Show();
            },
            ModelRoot.GuildsManager.CurrentGuildMetaUpdatedObservable,
            ModelRoot.GuildsManager.IsCurrentGuildLeaderObservable,
            ModelRoot.GuildsManager.IsCurrentGuildOfficerObservable
        );
    }

    /// <summary>
    /// One shared value is compared with each hint, so at most one of them shows at a time.
    /// </summary>
    private static TooltipData ShowIf(GuildHint hint) =>
        ModelRoot.GuildsUIManager.Hint.Value == hint ? TooltipData.Show() : TooltipData.Hide;

    /// <summary>
    /// Raises all of them, since a change from one hint to another must hide the old one as well as
    /// show the new.
    /// </summary>
    private void TellHints()
    {
        NotifyPropertyChanged(nameof(ChatHint));
        NotifyPropertyChanged(nameof(InfoHint));
        NotifyPropertyChanged(nameof(MembersHint));
        NotifyPropertyChanged(nameof(TrophiesHint));
        NotifyPropertyChanged(nameof(LeaguesHint));
    }

    private void TakeGuild()
    {
        // Leaves when there is no current club or it equals the one shown, so the steps below run
        // once per change of club.
        if (ModelRoot.GuildsManager.CurrentGuild is not { } guild || guild == Guild)
            return;
        // With a first club the tab stays as it is, so a deep link to the store that came before
        // the club still counts. Moving from one club to another starts at the chat.
        if (Guild is not null)
            SelectTab(GuildsMainTab.Chat);
        Guild = guild;
        NotifyEverything();
        _welcome?.Show();
        // Not awaited, so the page shows at once. Presence reaches it later through
        // UsersPresenceInfoUpdatedEvent, which refreshes the member line.
        ModelRoot.UserManager.FetchUsersPresence().DoNotAwait(Log<GuildsMainScreenViewModel>.Instance);
    }

    /// <summary>What the player looks at is no news.</summary>
    private NotificationBadgeModel MakeBadge(GuildsMainTab tab, int count, bool hasMore) =>
        new()
        {
            BadgeLocation = tab switch
            {
                GuildsMainTab.Chat => RedBadgeLocation.GuildsChat,
                GuildsMainTab.Store => RedBadgeLocation.GuildsStore,
                _ => RedBadgeLocation.Guilds,
            },
            NumericValue = count,
            BadgeDisplayType =
                SelectedTab == tab ? BadgeDisplayType.Hide
                : count > 0 ? BadgeDisplayType.Text
                : hasMore ? BadgeDisplayType.BlankDot
                : BadgeDisplayType.Hide,
        };

    /// <summary>
    /// Raises all badges together, as they depend on the open tab as well as on their counts. With
    /// 3 requests to join, MembersBadge is hidden while Members is open and turns to the text 3
    /// when Chat is opened.
    /// </summary>
    private void NotifyNews()
    {
        NotifyPropertyChanged(nameof(ChatBadge));
        NotifyPropertyChanged(nameof(MembersBadge));
        NotifyPropertyChanged(nameof(HasLeagueNews));
        NotifyPropertyChanged(nameof(StoreBadge));
    }

    /// <summary>
    /// Events come for other clubs too; those, and any that come before a club is taken, change
    /// nothing here.
    /// </summary>
    private void NotifyHeader(GuildId guildId)
    {
        if (guildId != Guild?.GuildId)
            return;
        NotifyPropertyChanged(nameof(GuildName));
        NotifyPropertyChanged(nameof(MemberCount));
        NotifyMembers();
    }

    /// <summary>
    /// The count and its wording change together. With 12 members and 11 loaded, the line keeps to
    /// the plain member text; with all 12 loaded and each either set apart or with a known time
    /// online, it switches to the one for the header.
    /// </summary>
    private void NotifyMembers()
    {
        NotifyPropertyChanged(nameof(NumMembersOnline));
        NotifyPropertyChanged(nameof(MembersLine));
    }

    /// <summary>
    /// For taps alone. Deep links and a change of club call SelectTab directly and so aren't
    /// tracked as taps.
    /// </summary>
    private static void PressTab(GuildsMainTab tab)
    {
        GuildsTaxonomy.TrackSelectTab(tab);
        SelectTab(tab);
    }

    /// <summary>
    /// Writes the shared value and nothing else; the observer set up in HandleModelRootReady does
    /// the refreshing, whoever wrote it.
    /// </summary>
    private static void SelectTab(GuildsMainTab tab) => ModelRoot.GuildsUIManager.SelectedTab.Value = tab;
}

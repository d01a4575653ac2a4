/*
 * Sets up the club flows and ties them to the life cycle of the manager. The constructor stores
 * the other managers and owns data flows that react when membership, rank, member count or route
 * change. The overrides clear what is remembered between events, subscribe to events and begin
 * discovery, and at login wait for remote data before a player without a club is reminded.
 */
using Lexaloo.Common.Observables;
using Lexaloo.Goals;

namespace Lexaloo.Clubs;

/// <summary>Leads players through joining and leaving, and remembers which clubs they look at and what they have seen.</summary>
public sealed partial class GuildsUIManager
    : InjectableBaseWithModel<GuildsUIManagerModel>,
        IGoalClubs,
        IEventSubscriber<GuildCreatedEvent>,
        IEventSubscriber<PackagesUpdatedEvent>
{
    private readonly GuildsManager _guilds;
    private readonly UserManager _users;
    private readonly ConversationManager _talks;
    private readonly SettingsManager _settings;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly FTUEUIManager _introductions;
    private readonly GuildsTrophyManager _trophies;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuilds> _remote;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuildsLeaderboard> _leagueRemote;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuildsStore> _storeRemote;
    /// <summary>
    /// Asked at the time of use, as it may give null; NoticeDailyGoal then shows nothing.
    /// </summary>
    private readonly Func<PersonalGoalsInlineNotificationUIManager?> _goals;

    public GuildsUIManager(
        GuildsManager guilds,
        UserManager users,
        ConversationManager talks,
        SettingsManager settings,
        DialogManager dialogs,
        NavigationManager navigation,
        EconomyManager economy,
        ExvoManager experiments,
        FTUEUIManager introductions,
        GuildsTrophyManager trophies,
        RemoteStorageManager remoteStorage,
        DeepLinkManager links,
        Func<PersonalGoalsInlineNotificationUIManager?> goals
    )
    {
        (_guilds, _users, _talks, _settings) = (guilds, users, talks, settings);
        (_dialogs, _navigation) = (dialogs, navigation);
        (_economy, _experiments, _introductions) = (economy, experiments, introductions);
        (_trophies, _goals) = (trophies, goals);
        _remote = remoteStorage.Facade<RemoteStorageModel.UIGuilds>();
        _leagueRemote = remoteStorage.Facade<RemoteStorageModel.UIGuildsLeaderboard>();
        _storeRemote = remoteStorage.Facade<RemoteStorageModel.UIGuildsStore>();
        // With invokeNow false, ForgetPart waits for a change in one of these five. DoLogin also
        // calls it directly.
        Own(
            new DataFlowAction(
                ForgetPart,
                invokeNow: false,
                guilds.IsMembershipKnown,
                guilds.HasValidCurrentGuildObservable,
                guilds.IsCurrentGuildLeaderObservable,
                guilds.IsCurrentGuildOfficerObservable,
                guilds.CurrentGuildMemberCountTrigger
            )
        );
        // Follows the membership's being known as well as the club, since having no club says
        // little until then.
        Own(new DataFlowAction(BeginDiscovery, invokeNow: false, guilds.IsMembershipKnown, guilds.IsInGuildObservable));
        Own(new DataFlowAction(NoticeOfficerPromotion, invokeNow: false, guilds.IsCurrentGuildOfficerObservable));
        Own(new DataFlowAction(NoticeDailyGoal, invokeNow: false, guilds.IsInGuildObservable, navigation.CurrentRoute));
        links.RegisterDeepLinkHandler(DeepLinkHandler.GuildsUIManager, this);
        Init(
            guilds,
            users,
            talks,
            settings,
            dialogs,
            navigation,
            economy,
            experiments,
            introductions,
            trophies,
            remoteStorage
        );
    }

    /// <summary>The shield of the player's club.</summary>
    public string GuildIcon => _guilds.CurrentGuild?.GuildIcon ?? GuildsUtils.DefaultGuildIcon;

    public bool ShouldRenderClubHubInviteButton =>
        _guilds.IsInvitesEnabled && !_guilds.IsGuildFull(_guilds.CurrentGuild);

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Guilds);

    /// <summary>
    /// Null and empty names both give the default shield, whereas GuildIcon replaces only null;
    /// passing it through here covers both.
    /// </summary>
    public static ExternalTextureRef ShieldOf(string? icon) =>
        new(string.IsNullOrEmpty(icon) ? GuildsUtils.DefaultGuildIcon : icon, TextureAssetType.GuildShieldIcon);

    /// <summary>
    /// These values live outside the Model and have to be cleared by hand, else a vanished club or
    /// an old rank would carry over.
    /// </summary>
    protected override void InitializeDefaults()
    {
        _wasOfficer = _justLeftGuild = false;
        _gone = null;
        SelectedTab.Value = GuildsMainTab.Chat;
        Hint.Value = GuildHint.None;
    }

    protected override void InitializeAfterHydrate()
    {
        // Passing this picks the OnEvent overload for the event's type, so a new subscription of
        // this kind needs its interface in a class declaration, too.
        Events.Add<GuildCreatedEvent>(this);
        Events.Add<PackagesUpdatedEvent>(this);
        Events.Add<GuildInviteReceivedEvent>(this);
        Events.Add<GuildCurrentInvitesChangedEvent>(HandleInvitations);
        Events.Add<GuildJoinRequestReceivedEvent>(this);
        Events.Add<GuildRefusedEvent>(this);
        Events.Add<GuildsIdChangedEvent>(this);
        // The game's own clubs introduce themselves in its language.
        Events.Add<FontChangedEvent>(() =>
            Task.WhenAll(RefreshRecommendations(), _guilds.RefreshCurrentGuild())
                .DoNotAwait(Log<GuildsUIManager>.Instance)
        );
        // OnSeen hears both from remote storage and from the flags of this device, so either kind
        // of change reaches it.
        Events.Add(
            OnSeen,
            _remote.Model,
            Model.HasSeenJoinRequestTooltip,
            Model.HasSeenPGLUnlockAnimation,
            Model.HasSeenLeaderOfficerFtue,
            Model.HasSeenOfficerPromotion
        );
        Events.Add(IntroductionsChanged.Trigger, _leagueRemote.Model, _storeRemote.Model);
        ResetSearch();
        // Called directly because its data flow only reacts to later changes.
        BeginDiscovery();
    }

    protected override async Task DoLogin()
    {
        // ForgetPart runs once the remote data is there. The membership is awaited before
        // IsInGuild is read, else a player whose club isn't known yet would be reminded like one
        // without a club.
        await _remote.WhenFirstFetchComplete;
        ForgetPart();
        await _experiments.WhenNetworkDataAvailable;
        await _guilds.IsMembershipKnown.WhenValueIsTrueAsync();
        // hasLeft is false as the player merely starts without a club; OnEvent passes true when he
        // leaves one.
        if (!_guilds.IsInGuild)
            BeginReminding(hasLeft: false);
    }

    protected override void DeInitializeBeforeModelReset() => ForgetRecommendations();
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Brisko.Schedulers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.People;
using Lexaloo.Store;
using GuildsService = Lexaloo.App.GuildsService;

namespace Lexaloo.Clubs;

/// <summary>
/// Knows the player's club and his part in it, and every other club that was seen. Whatever a player does with clubs
/// happens here; what the back end refuses is a <see cref="GuildErrorException"/>.
/// </summary>
public sealed partial class GuildsManager
    : InjectableBaseWithModel<GuildsManagerModel>,
        IMiniStoreClubs,
        IBlockClubs,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>
{
    public const string GuildCreatePackageId = "lxo3_guilds_create";
    private const int GuildsDefaultMaxMembers = 30;

    private readonly UserManager _users;
    private readonly ConversationManager _talks;
    private readonly EconomyManager _economy;
    private readonly ConfigManager _config;
    private readonly GamesManager _games;
    private readonly NavigationManager _navigation;
    private readonly PlayerPatience _patience;
    private readonly FeatureProgressionManager _progression;
    private readonly RemoteStorageFacade<RemoteStorageModel.Guilds> _remote;
    private readonly GuildsService _service;
    private readonly GuildsServiceBase _directory;
    private readonly GuildsNotifierBase _notifier;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly RepeatedRequest _fetching;
    private readonly RepeatedRequest _fetchingMembers;

    private readonly Dictionary<GuildId, GuildModel> _guilds = [];
    private readonly Observable<bool> _isUnlocked = new(false);
    private readonly Observable<bool> _isInGuild = new(false);
    private readonly Observable<bool> _hasValidCurrentGuild = new(false);
    private readonly Observable<bool> _isLeader = new(false);
    private readonly Observable<bool> _isOfficer = new(false);
    private readonly Observable<bool> _isCreator = new(false);

    /// <summary>Counts whose club it was: an answer from before a change is worth nothing.</summary>
    private int _changes;

    public GuildsManager(
        RemoteStorageManager remoteStorage,
        UserManager users,
        ConversationManager talks,
        EconomyManager economy,
        ConfigManager config,
        GamesManager games,
        NavigationManager navigation,
        FeatureProgressionManager progression,
        GuildsService service,
        GuildsServiceBase directory,
        GuildsNotifierBase notifier,
        Scheduler scheduler,
        PlayerPatience patience,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        GameRequestTimes = Own(new Moments(scheduler));
        (_users, _talks, _economy, _config, _games) = (users, talks, economy, config, games);
        (_navigation, _progression, _patience) = (navigation, progression, patience);
        (_service, _directory, _notifier, _isOnline) = (service, directory, notifier, isOnline);
        _remote = remoteStorage.Facade<RemoteStorageModel.Guilds>();
        _fetching = Own(new RepeatedRequest(isOnline, RefreshCurrentGuildData));
        _fetchingMembers = Own(new RepeatedRequest(isOnline, FetchMembers));
        IsMembershipKnown = Own(new Knowledge(isOnline, () => Model.IsMembershipStored, _fetching));
        Own(
            new DataFlowAction(
                FetchIfNeeded,
                invokeNow: false,
                isOnline,
                users.CurrentUserObservable,
                navigation.HomeTabsInitializationCompleted
            )
        );
        Own(new DataFlowAction(FetchForLook, invokeNow: false, navigation.CurrentRoute));
        Own(
            new DataFlowAction(
                UpdateUnlocked,
                invokeNow: false,
                progression.IsFeatureProgressionReadyObservable,
                _isInGuild
            )
        );
        outbox.WhenLate<ClubChange>(this, (_, _) => RefreshCurrentGuild());
        Init(remoteStorage, users, talks, economy, config, games, navigation, progression);
    }

    /// <summary>Whether there are clubs for this player.</summary>
    public bool IsGuildsEnabled => _navigation.IsGuildsEnabled;

    public bool IsEnabledAndFeatureUnlocked => IsGuildsEnabled && IsFeatureUnlocked();

    public IReadOnlyObservable<bool> IsGuildsUnlockedObservable => _isUnlocked;

    /// <summary>Known at once after a start. What the club is like takes an answer of the back end.</summary>
    public bool IsInGuild => GuildsUtils.IsValid(Model.CurrentGuildId);

    public IReadOnlyObservable<bool> IsInGuildObservable => _isInGuild;

    /// <summary>None also before it was fetched.</summary>
    public GuildModel? CurrentGuild => Model.CurrentGuildId is { } id && IsInGuild ? GetGuild(id) : null;

    GuildId? IMiniStoreClubs.CurrentGuildId => CurrentGuild?.GuildId;

    public bool HasValidCurrentGuild => CurrentGuild is { HasUpdatedData: true };

    /// <summary>The player has a club that isn't here yet, or may have one.</summary>
    public bool IsGuildAwaited => !HasValidCurrentGuild && (IsInGuild || IsMembershipKnown.IsAwaited);

    public IReadOnlyObservable<bool> HasValidCurrentGuildObservable => _hasValidCurrentGuild;

    /// <summary>
    /// Whether somebody in the player's club could answer him, which practice partners don't; none while nobody knows who
    /// they are.
    /// </summary>
    public bool? HasSomebodyToTalkTo
    {
        get
        {
            var others = (CurrentGuild?.Members ?? [])
                .Where(member => member.PlayerId != PlayerPid)
                .Select(member => _users.GetUser(member.PlayerId)?.IsBot)
                .ToList();
            return others.Contains(false) ? true
                : others.Contains(null) ? null
                : false;
        }
    }

    public TriggerObservable CurrentGuildMetaUpdatedObservable { get; } = new();

    public TriggerObservable CurrentGuildMemberCountTrigger { get; } = new();

    public bool IsCurrentGuildLeader => HasRole(GuildRole.Leader);

    public bool IsCurrentGuildOfficer => HasRole(GuildRole.Officer);

    public bool IsCurrentGuildCreator => HasRole(GuildRole.Creator);

    public IReadOnlyObservable<bool> IsCurrentGuildLeaderObservable => _isLeader;

    public IReadOnlyObservable<bool> IsCurrentGuildOfficerObservable => _isOfficer;

    public IReadOnlyObservable<bool> IsCurrentGuildCreatorObservable => _isCreator;

    /// <summary>The name of the club that has removed the player; none once he was told.</summary>
    public IReadOnlyObservable<string?> RemovedFromGuildName => Model.RemovedFromGuildName;

    /// <summary>The most that any club may have.</summary>
    public int MaxMemberCount => (MaxMembersPerLevel?.Values ?? []).Append(GuildsDefaultMaxMembers).Max();

    /// <summary>What it costs to found a club.</summary>
    public PackageModel? CreateGuildCoinDeductionPackage => _economy.GetPackageModel(GuildCreatePackageId);

    private IReadOnlyDictionary<string, int>? MaxMembersPerLevel => Config.ClubsMaxMembersPerLevel;

    private ConfigModel Config => _config.CurrentConfiguration;

    private Pid? PlayerPid => _users.CurrentUser?.BriskoAccountId;

    private Pid CurrentValidPid => PlayerPid ?? throw new InvalidOperationException("User is not currently logged in");

    private GuildId CurrentValidGuildId =>
        IsInGuild ? Model.CurrentGuildId!.Value : throw new InvalidOperationException("Not currently in a guild");

    public bool IsFeatureUnlocked() => _progression.IsFeatureUnlocked(MilestoneFeatureNames.Clubs);

    /// <summary>None for a club that nobody has asked for yet.</summary>
    public GuildModel? GetGuild(GuildId id) => _guilds.GetValueOrDefault(id);

    public static bool PlayerHasGuildRole(Pid? player, GuildModel? guild, GuildRole role) =>
        player is { } id && guild?.FindMember(id)?.Roles.Contains(role) == true;

    /// <summary>The highest: leader, officer or member.</summary>
    public static GuildRole GetPlayerGuildRole(Pid player, GuildModel? guild) =>
        PlayerHasGuildRole(player, guild, GuildRole.Leader) ? GuildRole.Leader
        : PlayerHasGuildRole(player, guild, GuildRole.Officer) ? GuildRole.Officer
        : GuildRole.Member;

    public GuildRole GetPlayerRole(UserModel user) => GetPlayerGuildRole(user.BriskoAccountId, CurrentGuild);

    /// <summary>Whether somebody is in the player's club.</summary>
    public bool IsPlayerInGuild(Pid? player) => player is { } id && CurrentGuild?.FindMember(id) is not null;

    /// <summary>Those whom the app knows by name. In his own club the player sees everybody, also whom he has blocked.</summary>
    public IReadOnlyList<UserModel> GetGuildMembers(GuildModel? guild) =>
        [
            .. (guild?.Members ?? [])
                .Select(member => _users.GetUser(member.PlayerId))
                .OfType<UserModel>()
                .Where(member => guild == CurrentGuild || !_users.IsApartFrom(member.HqxId)),
        ];

    public int MaxMembersPerGuild(GuildModel? guild) =>
        (MaxMembersPerLevel?.GetValueOrDefault($"{guild?.Level}", GuildsDefaultMaxMembers) ?? GuildsDefaultMaxMembers)
        + (guild?.AdditionalMaxMembers ?? 0);

    public bool IsGuildFull(GuildModel? guild) => guild?.MemberCount >= MaxMembersPerGuild(guild);

    /// <summary>The player has been told that a club has removed him.</summary>
    public void ForgetRemoval() => Save(static model => model.RemovedFromGuildName.Value = null);

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        _mayHaveMissedSomething = true;
        // Another day may have begun.
        UpdateLimits();
        FetchIfNeeded();
    }

    public void OnEvent(FeatureMilestoneUpdatedEvent eventData)
    {
        if (!eventData.UnlockedFeatureNames.Contains(MilestoneFeatureNames.Clubs))
            return;
        UpdateUnlocked();
        TellOfEarlierInvitation().DoNotAwait(Log<GuildsManager>.Instance);
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<WarmLaunchedEvent>(this);
        Events.Add<GamesUpdatedEvent>(FetchGuildsOfOthers);
        Events.Add<FeatureMilestoneUpdatedEvent>(this);
        Events.Add<GuildsHqxMetaDataUpdatedHubletEvent>(this);
        _notifier.Notified += OnNotified;
        UpdateObservables();
        Events.Add<LineReturnedEvent>(FetchMissed);
        Events.Add(OnRequestsChanged, _remote.Model.UserRequests);
        UpdateLimits();
        UpdateUnlocked();
        FetchIfNeeded();
    }

    protected override void InitializeDefaults() => _toldMeanwhile = null;

    protected override void DeInitializeBeforeModelReset() => _notifier.Notified -= OnNotified;

    protected override async Task DoLogin()
    {
        await Task.WhenAll(_remote.WhenFirstFetchComplete, _users.WhenCurrentUser);
        await _navigation.HomeTabsInitializationCompleted.WhenValueIsTrueAsync();
        SessionEvents.Add<ChangedElsewhereEvent>(news =>
        {
            if (news.IsAbout(HubletChangedElsewhereResponse.Club) && HasValidCurrentGuild)
                Task.WhenAll(FetchCurrentGuildRequestsAsync(), FetchAllInvitesForCurrentGuildAsync())
                    .DoNotAwait(Log<GuildsManager>.Instance);
        });
        TakeNoteOfMembership().DoNotAwait(Log<GuildsManager>.Instance);
        // Now it is known whom the player has asked.
        FetchCurrentUserRequestsAsync().DoNotAwait(Log<GuildsManager>.Instance);
        FetchAllInvitesForCurrentPlayerAsync().DoNotAwait(Log<GuildsManager>.Instance);
    }

    protected override void DoLogout()
    {
        TakeGuild(null);
        (_fetchedAt, _mayHaveMissedSomething) = (0, false);
        _hasCompletedInitialGuildFetch.Value = IsMembershipKnown.Value = _isUnlocked.Value = false;
        HasFetchedInvitations = false;
        _askedPlayers.Clear();
        _playerGuilds.Clear();
        CurrentInvites.Clear();
        CurrentGuildRequests.Clear();
        InvitedPlayers.Clear();
    }

    /// <summary>Who is in a club has clubs, however few moves he has made.</summary>
    private void UpdateUnlocked()
    {
        if (IsInGuild && _progression.IsFeatureProgressionReadyObservable.Value && !IsFeatureUnlocked())
            _progression.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        var wasUnlocked = _isUnlocked.Value;
        _isUnlocked.Value = IsFeatureUnlocked();
        if (_isUnlocked.Value && !wasUnlocked)
            FetchAllInvitesForCurrentPlayerAsync().DoNotAwait(Log<GuildsManager>.Instance);
    }

    private bool HasRole(GuildRole role) => PlayerHasGuildRole(PlayerPid, CurrentGuild, role);

    /// <summary>The player is in this club now, or in none.</summary>
    private void SetCurrentGuildId(GuildId? id)
    {
        var before = Model.CurrentGuildId;
        // What follows a club only hears whether there is one.
        if (before is not null && id is not null && before != id)
            TakeGuild(null);
        TakeGuild(id);
        // Who has another club needn't hear any more of the one that has removed him.
        if (id is not null)
            Model.RemovedFromGuildName.Value = null;
        if (id is null)
            ForgetInvited().DoNotAwait(Log<GuildsManager>.Instance);
        // A page about either club closes now, before anything on it changes.
        if (before != id)
            GameEventBus.Instance.Dispatch(new GuildsIdChangedEvent(before, id));
        if (before is { } left && before != id && PlayerPid is { } self)
            GetGuild(left)?.RemoveMember(self);
        if (id is { } own)
            RemoveInvitation(own);
        Save();
    }

    private void TakeGuild(GuildId? id)
    {
        _changes++;
        if (Model.CurrentGuildId != id)
            CurrentGuildRequests.Clear();
        Model.CurrentGuildId = id;
        UpdateObservables();
        CurrentGuildMemberCountTrigger.Trigger();
    }

    private void UpdateObservables()
    {
        _isLeader.Value = IsCurrentGuildLeader;
        _isOfficer.Value = IsCurrentGuildOfficer;
        _isCreator.Value = IsCurrentGuildCreator;
        _isInGuild.Value = IsInGuild;
        _hasValidCurrentGuild.Value = HasValidCurrentGuild;
    }

    /// <summary>He is told when he looks at clubs next time, and can't return for a while.</summary>
    private void SetRemovedFromGuild(GuildModel guild)
    {
        Model.RemovedFromGuildName.Value = guild.Name;
        UpdateEjectedGuildCooldown(guild.GuildId);
        Save();
    }
}

/*
 * Holds the rules for who may chat, whom the player has blocked and which opponents were banned.
 * Experiment switches and the current user's Suspicious value decide the chat rules, while the
 * saved model keeps the times of each change and of each notice, so that comparing two times tells
 * whether a notice is due. Events of fetched user data and games drive the changes:
 * CheckForSuspiciousness notes the start and end of a restriction, and GamesFetchedEvent brings
 * new bans. Blocking goes through UserManager, whose groups also decide which games are listed.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Board;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Who may write to whom, and with whom the player wants nothing more to do.</summary>
public sealed class PlayerSafetyManager
    : InjectableBaseWithModel<PlayerSafetyManagerModel>,
        IPlayerSafetyManager,
        IGamesListGameFilterProvider,
        IEventSubscriber<GamesFetchedEvent>,
        IEventSubscriber<PauseToldEvent>
{
    private readonly UserManager _users;
    private readonly ConversationManager _conversations;
    private readonly ExvoManager _experiments;
    private readonly INetworkAccountService _networkAccount;

    /// <summary>Banned since the last notice.</summary>
    private readonly HashSet<HqxId> _newlyBanned = [];

    public PlayerSafetyManager(
        UserManager users,
        ConversationManager conversations,
        ExvoManager experiments,
        INetworkAccountService networkAccount
    )
    {
        (_users, _conversations, _experiments, _networkAccount) = (users, conversations, experiments, networkAccount);
        Init(users, experiments, conversations);
    }

    /// <summary>
    /// Like the other switches that don't pass whenMissing, it counts as on when the variable is
    /// missing.
    /// </summary>
    public bool ChatEnabled => IsSwitchedOn("chat_enabled");

    /// <summary>Whether a player says first that he wants to read somebody.</summary>
    public bool ChatAcceptGateEnabled => IsSwitchedOn("chat_accept_gate_enabled");

    public bool GlobalChatSwitchEnabled => IsSwitchedOn("global_chat_switch_enabled");

    public bool SuspiciousPlayerChatBlockEnabled => IsSwitchedOn("suspicious_player_chat_block_enabled");

    /// <summary>
    /// The guest blocks count as off when the variable is missing, so guests lose chat only where
    /// it is set.
    /// </summary>
    public bool IsClubGuestChatBlocked => IsSwitchedOn("club_guest_chat_blocked", whenMissing: false);

    public bool IsPvpGuestChatBlocked => IsSwitchedOn("pvp_guest_chat_blocked", whenMissing: false);

    /// <summary>
    /// Without a current user or a value the comparison with null is false, so an unknown player
    /// isn't suspicious.
    /// </summary>
    public bool CurrentPlayerIsSuspicious => _users.CurrentUser?.Suspicious > 0;

    public bool IsChatRestricted => SuspiciousPlayerChatBlockEnabled && CurrentPlayerIsSuspicious;

    /// <summary>The player hasn't been told yet that he may write no more.</summary>
    public bool IsNewlyRestricted =>
        IsChatRestricted
        && (Model.LastTimePlayerSawChatRestrictedDialog ?? -1) < (Model.LastTransitionedToSuspiciousState ?? 0);

    public bool HasNewBannedOpponents => Model.HasBannedNewOpponents;

    /// <summary>
    /// Facebook friends are exempt, so this can be false while IsChatRestricted is true.
    /// </summary>
    public bool IsChatRestrictedForOpponent(UserModel opponent) =>
        IsChatRestricted && !opponent.IsInGroup(UserGroup.FacebookFriends);

    /// <summary>Whether the player may write again since he was last told so.</summary>
    public bool IsRestoredSince(Func<PlayerSafetyManagerModel, long?> lastTold) =>
        SuspiciousPlayerChatBlockEnabled
        && !CurrentPlayerIsSuspicious
        && Model.LastTransitionedToSuspiciousState is not null
        && (lastTold(Model) ?? -1) < (Model.LastTransitionedToNonSuspiciousState ?? 0);

    public async Task<bool> ShouldShowInformOnBannedOpponentsDialog()
    {
        // The flag read below is in the saved model, so the answer waits until that is loaded.
        await WhenInitialized;
        return IsSwitchedOn("inform_safety_enabled") && HasNewBannedOpponents;
    }

    public void InformOnBannedOpponentsDialogShown()
    {
        // Set and flag must go together: with the set still filled, the next fetch that names
        // banned opponents would raise the flag again.
        _newlyBanned.Clear();
        Model.HasBannedNewOpponents = false;
        Save();
    }

    /// <summary>
    /// With a restriction since 100 and this mark at 150, 150 &lt; 100 is false and the notice is
    /// no longer due.
    /// </summary>
    public void MarkPlayerHasSeenChatRestrictedDialog() =>
        Mark(model => model.LastTimePlayerSawChatRestrictedDialog = TimeUtils.ServerUnix());

    /// <summary>
    /// A null time is read as -1, below any transition, so the notice is due again while the
    /// restriction lasts.
    /// </summary>
    public void ForgetChatRestrictedDialog() =>
        Mark(static model => model.LastTimePlayerSawChatRestrictedDialog = null);

    public void MarkPlayerHasSeenChatRestoredDialog() =>
        Mark(model => model.LastTimePlayerSawChatRestoredDialog = TimeUtils.ServerUnix());

    public void ForgetChatRestoredDialog() => Mark(static model => model.LastTimePlayerSawChatRestoredDialog = null);

    /// <summary>
    /// Has its own time, so having seen the dialog doesn't use up the tooltip, nor the other way
    /// round.
    /// </summary>
    public void MarkPlayerHasSeenChatRestoredTooltip() =>
        Mark(model => model.LastTimePlayerSawChatRestoredTooltip = TimeUtils.ServerUnix());

    /// <summary>Marks the other at once, and takes that back if the back end doesn't take it.</summary>
    public async Task<ServiceClientResult<NetworkAccountBlockedUsersFetchResponse>> BlockUser(HqxId hqxId)
    {
        _users.GetOrAddUser(hqxId, UserGroup.BlockedUser);
        var isBlocked = false;
        try
        {
            var answer = await _users.ChangeBlockedUsers(() => _networkAccount.BlockUser([hqxId]));
            // A successful answer without a list still counts as blocked, and then only the mark
            // made above stands.
            if (answer is { IsSuccessful: true, ResponseValue.BlockedUsers: { } blocked })
                _users.UpdateBlockedUsers(blocked);
            isBlocked = answer.IsSuccessful;
            return answer;
        }
        finally
        {
            // Runs for a refused answer and for an exception alike, so no failed block leaves its
            // mark behind.
            if (!isBlocked)
                _users.PruneUserFromGroup(UserGroup.BlockedUser, hqxId);
        }
    }

    public bool ShouldFilterGameList() => true;

    /// <summary>
    /// One user whom the player is kept apart from is enough to hide the game.
    /// </summary>
    public bool ShouldShowGameInGameList(GameModel game) => !game.Users.Any(user => _users.IsApartFrom(user.HqxId));

    public void OnEvent(GamesFetchedEvent eventData)
    {
        // A missing or empty list changes nothing, so the stored opponents stay as they were.
        if (eventData.GamesResponse.BannedOpponents is not { Count: > 0 } told)
            return;
        List<HqxId> banned = [.. told.Select(static id => new HqxId(id))];
        // Must come before the stored list is replaced. With A and B stored and B and C told, only
        // C is new, and B and C are stored afterwards.
        _newlyBanned.UnionWith(banned.Except(Model.BannedOpponents));
        // The set isn't saved but the flag is, so a flag left from an earlier session must survive
        // a fetch that brings nobody new.
        Model.HasBannedNewOpponents |= _newlyBanned.Count > 0;
        Model.BannedOpponents = banned;
        Save();
    }

    /// <summary>Once is enough.</summary>
    public void OnEvent(PauseToldEvent eventData)
    {
        // Remove is false for an opponent who isn't in the set, so only the last new one to be
        // told of clears the flag.
        if (_newlyBanned.Remove(eventData.Opponent) && _newlyBanned.Count == 0)
            InformOnBannedOpponentsDialogShown();
    }

    protected override void InitializeDefaults() => _newlyBanned.Clear();

    protected override void InitializeAfterHydrate()
    {
        Events.Add<GamesFetchedEvent>(this);
        Events.Add<PauseToldEvent>(this);
        Events.Add<CurrentUserHqxDataLoadedEvent>(CheckForSuspiciousness);
        Events.Add<CurrentUserGamesFetchUpdatedEvent>(CheckForSuspiciousness);
        // The filter above depends on who is blocked, so the list has to be gone through again.
        Events.Add<BlockedUsersUpdatedEvent>(() => GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance));
    }

    protected override Task DoLogin()
    {
        CheckForSuspiciousness();
        return Task.CompletedTask;
    }

    private bool IsSwitchedOn(string variable, bool whenMissing = true) =>
        _experiments.IsOn(ExvoOptimizations.PlayerSafety, variable, whenMissing);

    /// <summary>Notes when the player may write no more, and when again. Each time he is told once.</summary>
    private void CheckForSuspiciousness()
    {
        // No value means nothing is known yet, which must not pass for a restriction's end.
        if (_users.CurrentUser?.Suspicious is not { } since)
            return;
        var restricted = Model.LastTransitionedToSuspiciousState;
        var restored = Model.LastTransitionedToNonSuspiciousState ?? 0;
        // Only a change counts. With nothing stored, since 100 is noted; the same 100 later is
        // neither null nor below restored 0, so nothing happens. After a return at 500, a new
        // value of 600 is noted because 100 < 500. In the other branch a null restricted makes the
        // comparison false, so a player who was never restricted isn't told that he may write
        // again.
        if (since > 0 && (restricted is null || restricted < restored))
        {
            Mark(model => model.LastTransitionedToSuspiciousState = since);
            // An open talk shows it.
            GameEventBus.Instance.Dispatch(SettingsUpdatedEvent.Instance);
            PlayerSafetyTaxonomy.TrackChatRestricted(true);
        }
        else if (since <= 0 && restricted > restored)
        {
            Mark(model => model.LastTransitionedToNonSuspiciousState = TimeUtils.ServerUnix());
            GameEventBus.Instance.Dispatch(SettingsUpdatedEvent.Instance);
            PlayerSafetyTaxonomy.TrackChatRestricted(false);
            _conversations.SetGuidelinesDialogFlag(false);
        }
    }

    private void Mark(Action<PlayerSafetyManagerModel> change)
    {
        change(Model);
        Save();
    }
}

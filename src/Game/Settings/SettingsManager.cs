/*
 * Keeps the player's switches as observables in the model, except global chat, which lives in
 * remote storage. SetSettingEnabled is the way in for a change by the player: it sets the value
 * here, then stores it for the next login on this device or queues it for the back end, depending
 * on the table that lists the item. Values from outside come in through the event handlers and
 * HandleProfile, which use Set and so send nothing back. A change that still waits in Model.Unsent
 * takes precedence over them.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What the player has switched on, and the languages they play in.</summary>
public sealed partial class SettingsManager
    : InjectableBaseWithModel<SettingsManagerModel>,
        IEventSubscriber<CurrentUserHqxDataLoadedEvent>,
        IEventSubscriber<UsersUpdatedEvent>,
        IEventSubscriber<ChangedElsewhereEvent>,
        IWaitingToSend
{
    /// <summary>
    /// On until something else is known. An item that isn't listed has no entry and counts as off.
    /// </summary>
    private static readonly SettingsListItem[] DefaultEnabledSettings =
    [
        SettingsListItem.Sound,
        SettingsListItem.WordOfTheDayNotifs,
        SettingsListItem.MatchOfTheDay,
        SettingsListItem.Memories,
        SettingsListItem.SoloChallengeAutostart,
        SettingsListItem.Vibration,
        SettingsListItem.DisplayTileStyles,
        SettingsListItem.SoloChallengeNotifs,
        SettingsListItem.NotifSounds,
        SettingsListItem.Leaderboards,
        SettingsListItem.InlineNotifs,
        SettingsListItem.DeluxeTileAnimations,
        SettingsListItem.WeeklyChallengeNotifs,
    ];

    /// <summary>What players hear of beside their turn.</summary>
    private static readonly SettingsListItem[] OtherNotices =
    [
        SettingsListItem.ChatNotifs,
        SettingsListItem.SoloChallengeNotifs,
        SettingsListItem.WordOfTheDayNotifs,
        SettingsListItem.DailyChallengeNotifs,
        SettingsListItem.WeeklyChallengeNotifs,
    ];

    private readonly UserManager _users;
    private readonly PreferencesBase _preferences;
    private readonly RemoteStorageFacade<RemoteStorageModel.Settings> _remote;
    private readonly RepeatedRequest _sending;
    /// <summary>
    /// Made in InitializeAfterHydrate and disposed before the model is reset.
    /// </summary>
    private DataFlowAction? _profileUpdatedReaction;

    /// <param name="preferences">Outlive a log-out.</param>
    public SettingsManager(
        UserManager users,
        RemoteStorageManager remoteStorage,
        PreferencesBase preferences,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_users, _preferences) = (users, preferences);
        _remote = remoteStorage.Facade<RemoteStorageModel.Settings>();
        _sending = Own(new RepeatedRequest(isOnline, SendUnsent));
        Init(users);
    }

    /// <summary>Follows the setting. None for one that nobody has switched yet, which is off.</summary>
    public Observable<bool>? GetIsSettingEnabled(SettingsListItem item) =>
        item == SettingsListItem.GlobalChatSettings
            ? _remote.Model.GlobalChatEnabled
            : Model.SettingsState.GetValueOrDefault(item);

    public bool SettingCurrentlyEnabled(SettingsListItem item) => GetIsSettingEnabled(item)?.Value == true;

    /// <summary>Switches it here at once. What the back end keeps too arrives there as soon as it can.</summary>
    public void SetSettingEnabled(SettingsListItem item, bool value)
    {
        Set(item, value);
        // Must follow Set, as the list is built from the current values.
        if (KeptByDevice.Contains(item))
            KeepForNextLogin();
        // Without a user there is nobody to send it for, so the change stays here.
        if (KeptByBackEnd.TryGetValue(item, out var kept) && _users.CurrentUser is not null)
        {
            KeepUnsent(unsent => kept.Change(unsent, value));
            SendSoon();
        }
        // Switching on any other notice ends the mode in which he hears only of his turn.
        // Switching one off leaves that mode alone.
        if (value && OtherNotices.Contains(item) && _users.HearsOnlyOfTurns)
        {
            SetHearsOnlyOfTurns(false);
            GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance);
        }
        SaveAndNotify();
    }

    /// <summary>Who doesn't talk wants to hear of no message either, and only the back end can see to that.</summary>
    public void SwitchChat(bool on)
    {
        SetSettingEnabled(SettingsListItem.GlobalChatSettings, on);
        var notices = _remote.Model.ChatNotifsComeBack;
        // With chat notices on, switching chat off stores true in ChatNotifsComeBack and switches
        // them off. Switching chat on again reads that true, clears it and switches them on. If
        // they were off before, they stay off both times.
        var wereOn = on ? notices.Value : SettingCurrentlyEnabled(SettingsListItem.ChatNotifs);
        notices.Value = !on && wereOn;
        if (wereOn)
            SetSettingEnabled(SettingsListItem.ChatNotifs, on);
    }

    /// <summary>The player hears that it is his turn and nothing else, until he switches another notice on.</summary>
    public void HearOnlyOfTurns()
    {
        // As the value is false, these calls don't touch the mode that is set below.
        foreach (var item in OtherNotices)
            SetSettingEnabled(item, false);
        // Otherwise chat that is switched on later would bring its notices back and so end this
        // mode.
        _remote.Model.ChatNotifsComeBack.Value = false;
        SetHearsOnlyOfTurns(true);
        SaveAndNotify();
    }

    public void SaveAndNotify()
    {
        Save();
        GameEventBus.Instance.Dispatch(SettingsUpdatedEvent.Instance);
    }

    public void OnEvent(CurrentUserHqxDataLoadedEvent eventData)
    {
        if (_users.CurrentUser is not { } self)
            return;
        // The back end's values and this device's list concern different items, so neither
        // overwrites the other. Screens are told once, after the languages are in place too.
        InitializeSettings(self);
        TakeFromLastLogin(self);
        InitializeLocales(self);
        SaveAndNotify();
    }

    /// <summary>The player's languages are in the record that all see, which may come after the other data.</summary>
    public void OnEvent(UsersUpdatedEvent eventData)
    {
        // Updates about other players are of no concern. While a change of language hasn't been
        // handed over for sending, the record still has the old languages and would undo it.
        if (_users.CurrentUser is not { } self || !eventData.Pids.Contains(self.BriskoAccountId) || IsLocaleStateDirty)
            return;
        InitializeLocales(self);
        SaveAndNotify();
    }

    public void OnEvent(ChangedElsewhereEvent eventData)
    {
        // Fetches the player's data anew. The languages then arrive through the handlers above.
        if (eventData.IsAbout(HubletChangedElsewhereResponse.Player))
            FollowOtherDevice().DoNotAwait(Log<SettingsManager>.Instance);
    }

    /// <summary>
    /// The flag isn't part of the model, so a fresh model doesn't reset it.
    /// </summary>
    protected override void InitializeDefaults() => IsLocaleStateDirty = false;

    protected override void InitializeAfterHydrate()
    {
        // TryAdd leaves a stored value alone, so what the player switched off stays off.
        foreach (var item in DefaultEnabledSettings)
            Model.SettingsState.TryAdd(item, new Observable<bool>(true));
        Events.Add<CurrentUserHqxDataLoadedEvent>(this);
        Events.Add<UsersUpdatedEvent>(this);
        // Comes after the defaults, because it runs at once and may count the switches right away.
        _profileUpdatedReaction = new DataFlowAction(HandleProfile, invokeNow: true, _users.CurrentUserProfile);
        SaveAndNotify();
    }

    /// <summary>
    /// HandleProfile writes to the model, so it must not react any more once that is reset.
    /// </summary>
    protected override void DeInitializeBeforeModelReset() => _profileUpdatedReaction?.Dispose();

    protected override async Task DoLogin()
    {
        SessionEvents.Add<ChangedElsewhereEvent>(this);
        // Sends what was left over from an earlier session.
        SendSoon();
        // Global chat is read from remote storage, so the login waits for its first fetch.
        await _remote.WhenFirstFetchComplete;
    }

    /// <summary>
    /// An existing observable gets the new value and isn't replaced, or those who follow it would
    /// hear nothing more. Neither saves nor notifies, which is left to the caller.
    /// </summary>
    private void Set(SettingsListItem item, bool value)
    {
        if (GetIsSettingEnabled(item) is { } state)
            state.Value = value;
        else
            Model.SettingsState.Add(item, new Observable<bool>(value));
    }

    private void HandleProfile()
    {
        if (_users.CurrentUserProfile.Value is not { } profile)
            return;
        // While his own answer waits to be sent, the profile still has the previous one.
        if (Model.Unsent?.ConsentForAds is null)
            Set(SettingsListItem.PersonalizationSettings, profile.ConsentForAds == true);
        if (!TimeUtils.IsToday(Model.LastRecordedSessionTaxonomyDate))
            TrackSettingEnablement();
    }

    /// <summary>
    /// Needs a current user. The date is set after counting, so if that throws, the day isn't taken
    /// as counted.
    /// </summary>
    private void TrackSettingEnablement()
    {
        SessionSettingsTaxonomy.Track(this, _users.CurrentUser!);
        Model.LastRecordedSessionTaxonomyDate = TimeUtils.ServerDateTime();
        Save();
    }

    // A change on its way counts more than what the back end knows.
    private void InitializeSettings(CurrentUserModel self)
    {
        foreach (var (item, kept) in KeptByBackEnd)
        {
            // If LeaderboardShowUser is null, Leaderboards keeps its value, which is on by
            // default. If it is false while a change to true waits, the switch stays on.
            if (kept.Told(self.UserData) is { } told && !(Model.Unsent is { } unsent && kept.IsChanged(unsent)))
                Set(item, told);
        }
    }
}

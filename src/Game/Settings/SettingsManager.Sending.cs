/*
 * Holds changes in Model.Unsent until the back end has accepted them. Keep and KeepUnsent merge a
 * change into it and save it, then SendSoon starts the repeated request, which runs SendUnsent.
 * KeptByBackEnd describes for each such switch how to read it, how to see that a change waits and
 * how to add one. SetSettingEnabled and InitializeSettings work from that table.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What the back end keeps too, since it concerns others or follows the player to other devices. It waits here and not in the
// outbox, as all switches go out together.
public sealed partial class SettingsManager
{
    private static readonly Dictionary<SettingsListItem, Kept> KeptByBackEnd = new()
    {
        [SettingsListItem.ChatNotifs] = new(
            data => data.ChatPushNotificationsEnabled,
            fields => fields.ChatPushNotificationsEnabled,
            value => new UserUpdateFields { ChatPushNotificationsEnabled = value }
        ),
        [SettingsListItem.WordOfTheDayNotifs] = new(
            data => data.WordOfTheDayPushNotificationsEnabled,
            fields => fields.WordOfTheDayPushNotificationsEnabled,
            value => new UserUpdateFields { WordOfTheDayPushNotificationsEnabled = value }
        ),
        [SettingsListItem.SoloChallengeNotifs] = new(
            data => data.SoloChallengePushNotificationsEnabled,
            fields => fields.SoloChallengePushNotificationsEnabled,
            value => new UserUpdateFields { SoloChallengePushNotificationsEnabled = value }
        ),
        [SettingsListItem.Leaderboards] = new(
            data => data.LeaderboardShowUser,
            fields => fields.LeaderboardShowUser,
            value => new UserUpdateFields { LeaderboardShowUser = value }
        ),
        [SettingsListItem.Discover] = new(data => data.PlayingNowOptOut, UserDataField.PlayingNowOptOut),
        [SettingsListItem.AutoStartFriendsOptOut] = new(
            data => data.AutoFriendOptOut,
            UserDataField.AutoStartFriendOptOut
        ),
        // The profile tells it.
        [SettingsListItem.PersonalizationSettings] = new(
            static _ => null,
            static unsent => unsent.ConsentForAds is not null,
            static (unsent, value) => unsent with { ConsentForAds = value }
        ),
    };

    public bool HasSomethingToSend => Model.Unsent is not null;

    public Task SendNow() => _sending.Begin();

    /// <summary>
    /// No entry of KeptByBackEnd covers this field, so it is put among the unsent ones directly.
    /// </summary>
    private void SetHearsOnlyOfTurns(bool value)
    {
        Keep(new() { YourTurnOnlyPushNotificationsEnabled = value });
        SendSoon();
    }

    private void Keep(UserUpdateFields change) => KeepUnsent(unsent => unsent.With(change));

    /// <summary>
    /// The change must return a new object and leave the old one as it was. SendUnsent may be
    /// holding the old one while it waits, loops over its Data and compares it at the end.
    /// </summary>
    private void KeepUnsent(Func<UnsentSettings, UnsentSettings> change)
    {
        Model.Unsent = change(Model.Unsent ?? new());
        SaveNow().DoNotAwait(Log<SettingsManager>.Instance);
    }

    private void SendSoon() => _sending.Begin().DoNotAwait(Log<SettingsManager>.Instance);

    /// <summary>
    /// Returns true when nothing is left to do or all was accepted. The first refusal ends it with
    /// false and leaves Model.Unsent whole, so the next run starts over, with the parts that had
    /// already gone through.
    /// </summary>
    private async Task<bool> SendUnsent()
    {
        if (Model.Unsent is not { } sent)
            return true;
        if (sent.Fields is { } fields && !await _users.UpdateCurrentUserFields(fields))
            return false;
        foreach (var (field, value) in sent.Data)
            if (!await _users.SetAndPersistUserData(field, value))
                return false;
        if (sent.ConsentForAds is { } consents && !await _users.SetConsentForAds(consents))
            return false;
        // What was changed meanwhile goes with the next request.
        if (Model.Unsent == sent)
        {
            // If Discover is switched while a chat change is under way, Model.Unsent holds both
            // and no longer equals what was sent. It then stays, and the next run sends both.
            Model.Unsent = null;
            Save();
        }
        // Told only after the back end has the languages, so that whoever loads anew on this event
        // gets data that fits them.
        if (sent.Fields?.EnabledLocales is not null)
            GameEventBus.Instance.Dispatch(new UserLocaleChangedEvent());
        return true;
    }

    /// <summary>
    /// Told gives the back end's value, or null if it says nothing. IsChanged tells whether a
    /// change to this switch waits, and Change returns the unsent settings with the new value in
    /// them. For an opt-out both directions are inverted: a missing PlayingNowOptOut reads as on,
    /// and switching Discover off stores true.
    /// </summary>
    private sealed record Kept(
        Func<UserDataResponse, bool?> Told,
        Func<UnsentSettings, bool> IsChanged,
        Func<UnsentSettings, bool, UnsentSettings> Change
    )
    {
        /// <summary>
        /// For switches with a field of their own in UserUpdateFields. Only null there means that
        /// no change waits, as false is a change too.
        /// </summary>
        public Kept(
            Func<UserDataResponse, bool?> told,
            Func<UserUpdateFields, bool?> find,
            Func<bool, UserUpdateFields> make
        )
            : this(
                told,
                unsent => unsent.Fields is { } fields && find(fields) is not null,
                (unsent, value) => unsent.With(make(value))
            ) { }

        /// <summary>The back end knows who opted out, and says nothing about the others.</summary>
        public Kept(Func<UserDataResponse, bool?> optedOut, UserDataField field)
            : this(
                data => optedOut(data) != true,
                unsent => unsent.Data.ContainsKey(field),
                (unsent, value) => unsent with { Data = new(unsent.Data) { [field] = !value } }
            ) { }
    }
}

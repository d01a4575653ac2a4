/*
 * Keeps inbox messages and local reminders in step with the sequences, the tickets and the
 * settings. A message goes out once per sequence, guarded by a saved flag on its model. Reminders
 * are cancelled by type and planned anew whenever an event may have changed them.
 * InitializeInternal subscribes to those events and checks the inbox at once, but leaves reminders
 * to the events. A tapped reminder comes back through Follow, which turns its identifier into deep
 * link parameters.
 */
using Lexaloo.Common.Time;
using static Lexaloo.Game.LocalNotificationType.SoloChallengeNotificationType;

namespace Lexaloo.Solo;

/// <summary>
/// Tells players who are elsewhere: of each new sequence by a message in the inbox, and by reminders when a weekend's
/// ladder opens and when all tickets are back.
/// </summary>
public sealed class SoloChallengeNews
    : InjectableBase,
        ILocalNotificationProvider,
        IEventSubscriber<SoloChallengeSequencesUpdatedEvent>
{
    private readonly SoloChallengeManager _solo;
    private readonly SoloChallengeUIManager _screens;
    private readonly ChallengesManager _challenges;
    private readonly EnergyManager _energy;
    private readonly SettingsManager _settings;
    private readonly InboxManager _inbox;
    private readonly LocalNotificationManager _reminders;
    private readonly DeepLinkManager _links;
    private readonly ThemedAssetService _themes;

    public SoloChallengeNews(
        SoloChallengeManager solo,
        SoloChallengeUIManager screens,
        ChallengesManager challenges,
        EnergyManager energy,
        SettingsManager settings,
        InboxManager inbox,
        LocalNotificationManager reminders,
        DeepLinkManager links,
        ThemedAssetService themes
    )
    {
        (_solo, _screens, _challenges, _energy) = (solo, screens, challenges, energy);
        (_settings, _inbox, _reminders, _links, _themes) = (settings, inbox, reminders, links, themes);
        reminders.RegisterProvider(LocalNotificationFeature.SoloChallenge, this);
        Init(solo, screens, challenges, energy, settings, inbox, reminders, links);
    }

    private bool AreRemindersOn => _settings.SettingCurrentlyEnabled(SettingsListItem.SoloChallengeNotifs);

    public void OnEvent(SoloChallengeSequencesUpdatedEvent eventData)
    {
        CheckAndSendInboxMessages();
        // Planned again because a change of sequences can move the next flash opening as well as
        // the sequence named in the ticket reminder.
        ScheduleAll();
    }

    /// <summary>
    /// Null for types other than these two. Only the ticket reminder reports being shown inline.
    /// </summary>
    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type is FlashAvailable or EnergyRefilled
            ? new()
            {
                Info = new(null, null),
                CtaText = LocMain.Text("k3_solo_series_button_play"),
                Action = tapped => Follow(tapped),
                OnShowInline =
                    identifier.Type == EnergyRefilled
                        ? static () => SoloChallengeTaxonomy.TrackInlineNotifViewed("energy_refill")
                        : null,
            }
            : null;

    protected override void InitializeInternal()
    {
        Events.Add<SoloChallengeSequencesUpdatedEvent>(this);
        // Tickets don't affect the flash reminder, so it is left alone here.
        Events.Add<EnergyUpdatedEvent>(ScheduleRefill);
        Events.Add<SettingsUpdatedEvent>(ScheduleAll);
        Events.Add<RescheduleLocalNotificationsEvent>(ScheduleAll);
        // A sequence whose content wasn't ready is passed over without being marked, so each of
        // these events gives it another chance.
        Events.Add<ThemeUpdatedEvent>(CheckAndSendInboxMessages);
        Events.Add(CheckAndSendInboxMessages, _inbox.IsEnabledObservable);
        // Sequences may be known already, and then no event need come to announce them.
        CheckAndSendInboxMessages();
    }

    private void ScheduleAll()
    {
        ScheduleFlash();
        ScheduleRefill();
    }

    private void ScheduleFlash()
    {
        // Cancelling comes before the checks, so that turning reminders off also removes one that
        // was planned earlier.
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.SoloChallenge, FlashAvailable);
        if (!AreRemindersOn || !_solo.IsMilestoneUnlocked())
            return;
        // Only the earliest opening gets a reminder; MinBy gives null when no flash sequence is
        // upcoming.
        if (
            _solo
                .UpcomingSoloChallenges.Where(static sequence => sequence.IsFlashSoloChallenge)
                .MinBy(static sequence => sequence.SequenceChallengeModel.StartedAtTimestamp) is
            { } next
        )
            Schedule(
                FlashAvailable,
                next,
                next.SequenceChallengeModel.StartedAtTimestamp,
                LocMain.Text("flash_solo_challenge_available_notification_title", NameOf(next)),
                LocMain.Text("flash_solo_challenge_available_notification_message", OpponentOf(next))
            );
    }

    private void ScheduleRefill()
    {
        // As with the flash reminder, the old one goes first, even if no new one follows.
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.SoloChallenge, EnergyRefilled);
        var full = _energy.GetTimeOffFullEnergy(EnergyType.SoloSeriesEnergy);
        // A time that isn't in the future means there is no refill to wait for. FindForTickets
        // gets the refill time because the sequence must outlast it: with tickets full at 5000,
        // one that ends at 5000 is out. Sequences never played count as 0, so any played one comes
        // before them.
        if (
            !AreRemindersOn
            || !_solo.IsSoloSeriesEnergyEnabled
            || full <= TimeUtils.ServerUnix()
            || FindForTickets(full) is not { } sequence
        )
            return;
        // The wording depends on whether a game runs now, at planning time, not when the reminder
        // appears.
        Schedule(
            EnergyRefilled,
            sequence,
            full,
            LocMain.Text("solo_challenge_tickets_refilled_notification_title"),
            LocMain.Text(
                _solo.HasActiveGameForSequence(sequence)
                    ? "solo_challenge_tickets_refilled_notification_continue"
                    : "solo_challenge_tickets_refilled_notification_start",
                OpponentOf(sequence)
            )
        );
    }

    /// <summary>The one played last, unless there is nothing left to win or it ends before.</summary>
    private SoloChallengeSequence? FindForTickets(long full) =>
        _solo
            .GetActiveSoloChallengeSequences()
            .Where(sequence => !sequence.IsFlashSoloChallenge || _solo.IsFlashSoloChallengeAvailable())
            .Where(sequence => !sequence.IsMasteryCompleted && full < sequence.SequenceChallengeModel.EndedAtTimestamp)
            .MaxBy(sequence => _solo.GetMostRecentGameForSequence(sequence)?.LastGameActionTimestamp ?? 0);

    /// <summary>
    /// The time is in Unix seconds. Type and sequence id go into the identifier, and Follow depends
    /// on both to find its way back.
    /// </summary>
    private void Schedule(string type, SoloChallengeSequence sequence, long time, string title, string message) =>
        _reminders.ScheduleLocalNotification(
            new(new(LocalNotificationFeature.SoloChallenge, type, IdOf(sequence)), time, Text: new(title, message))
        );

    /// <summary>
    /// A flash reminder navigates, which opens the ladder; a ticket reminder opens, which enters
    /// the running game if there is one. The content identifier must be a whole number, as IdOf
    /// writes it, or parsing throws.
    /// </summary>
    private void Follow(LocalNotificationIdentifier tapped) =>
        _links
            .HandleParameters(
                new()
                {
                    LxAction = tapped.Type == FlashAvailable ? DeepLinkAction.Navigate : DeepLinkAction.Open,
                    LxScreenEnum = DeepLinkScreen.SoloChallengeLadder,
                    LxContentIdentifier = int.Parse(tapped.ContentIdentifier, CultureInfo.InvariantCulture),
                    LxWaitForOptimizations = true,
                }
            )
            .DoNotAwait(Log<SoloChallengeNews>.Instance);

    private void CheckAndSendInboxMessages()
    {
        // Nothing is marked as sent while the inbox is off, so waiting messages go out when it is
        // turned on.
        if (!_inbox.IsEnabledObservable.Value)
            return;
        foreach (var sequence in _solo.GetActiveSoloChallengeSequences().Where(ShouldSendInboxMessageForSequence))
        {
            // Marked and saved before the push, which isn't awaited. Several events can lead here
            // in quick succession, and the next check must already find the flag set, or the
            // message would go out twice.
            sequence.SequenceChallengeModel.HasSentInboxMessage = true;
            _challenges.SaveChallenges();
            _inbox.PushToInbox(MakeMessage(sequence)).DoNotAwait(Log<SoloChallengeNews>.Instance);
        }
    }

    /// <summary>
    /// Flash sequences also have to be available to this player. One that fails here keeps its flag
    /// unset and is looked at again at the next check.
    /// </summary>
    private bool ShouldSendInboxMessageForSequence(SoloChallengeSequence sequence) =>
        !sequence.SequenceChallengeModel.HasSentInboxMessage
        && (!sequence.IsFlashSoloChallenge || _solo.IsFlashSoloChallengeAvailable())
        && SoloChallengeUIManager.IsDLCReady(sequence);

    /// <summary>
    /// The inbox counts in milliseconds and the model in seconds, hence the factor: an end at
    /// 1700000000 becomes 1700000000000. The link says "navigate", so it leads to the ladder even
    /// while a game runs there.
    /// </summary>
    private InboxMessageDataObject MakeMessage(SoloChallengeSequence sequence) =>
        new()
        {
            Id = $"NewSoloChallenge{IdOf(sequence)}",
            Title = LocFormatData.Of(
                "inbox_feature_solochallenge_title",
                LocFormatData.Value(sequence.ThemeKey, SoloChallengeThemeHelper.GetEventNameKey())
            ),
            Message = LocFormatData.Of("inbox_feature_solochallenge_message"),
            CtaText = LocFormatData.Of("k3_solo_series_button_play"),
            CtaDeeplink = $"?lx_action=navigate&lx_screen=solo_series_ladder&lx_content_identifier={IdOf(sequence)}",
            MsgType = new(InboxMessageType.Deeplink),
            StartTimestamp = TimeUtils.ServerUnixMS(),
            EndTimestamp = sequence.SequenceChallengeModel.EndedAtTimestamp * 1000,
            ShowExpiry = true,
            ImageAddress = _themes.TransformAddress(
                ThemedFeature.SoloChallenge,
                SoloChallengeThemeHelper.GetBotPicKeyForGoal(sequence.LatestPlayableGoal),
                IdOf(sequence)
            ),
        };

    /// <summary>
    /// Written without regard to the device's language, because Follow parses it back the same way
    /// and the link in the inbox message carries it.
    /// </summary>
    private static string IdOf(SoloChallengeSequence sequence) => sequence.Id.ToString(CultureInfo.InvariantCulture);

    private static string NameOf(SoloChallengeSequence sequence) =>
        SoloChallengeTexts.Find(sequence, SoloChallengeThemeHelper.GetEventNameKey());

    /// <summary>
    /// Names the opponent of the goal to be played next; when there is no such goal, the name is
    /// looked up with null.
    /// </summary>
    private string OpponentOf(SoloChallengeSequence sequence) =>
        SoloChallengeTexts.Find(
            sequence,
            SoloChallengeThemeHelper.GetBotNameKeyForGoal(_screens.GetGoalToPlay(sequence)?.Goal)
        );
}

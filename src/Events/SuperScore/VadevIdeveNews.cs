/*
 * Announces a running super-score event in the inbox, once for each new event id, and shows
 * progress to players who haven't unlocked the feature. Tell runs whenever one of its conditions
 * may have changed, and remembers the announced id in the saved model. OnEvent handles progress
 * apart from that and leaves the model alone.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>Tells of each super-score event by a message, and of its games to whoever hasn't unlocked it yet.</summary>
public sealed class VadevIdeveNews
    : InjectableBaseWithModel<VadevIdeveNewsModel>,
        IEventSubscriber<ChallengeProgressedHubletEvent>
{
    private readonly VadevIdeveManager _event;
    private readonly InboxManager _inbox;

    public VadevIdeveNews(VadevIdeveManager vadevIdeve, InboxManager inbox)
    {
        (_event, _inbox) = (vadevIdeve, inbox);
        Init(vadevIdeve, inbox);
    }

    /// <summary>Whoever was asked for such a game before he could begin one sees what it is good for.</summary>
    public void OnEvent(ChallengeProgressedHubletEvent eventData)
    {
        // Goes on for a progression of this challenge that has at least one goal, and while the
        // feature is locked.
        if (
            eventData.Progress
                is not {
                    ChallengeEvent: ChallengeHubletProgressResponse.Progression,
                    Challenge: { Type.Value: ChallengeType.VadevIdeveChallenge, Progress: [var goal, ..] }
                }
            || _event.IsFeatureUnlocked()
        )
            return;
        // The goal is at least 1, because the bar divides by it: 2 of 5 fills 0.4 and reads "2/5".
        var (done, all) = (goal.Progress, Math.Max(goal.GoalValue, 1));
        VadevIdeveTaxonomy.TrackInlineGoalProgressNotification(done);
        new StandardInlineNotificationConfig
        {
            TitleLocKey = "vadev_ideve_inline_challenge_progress_title",
            MessageLocKey = "vadev_ideve_inline_challenge_progress_message",
            MessageReplacements = new Dictionary<string, object?> { ["gamesCompleted"] = all },
            MessageTextColor = Color.White,
            ProgressPercentage = (float)done / all,
            CircularProgressBarText = $"{done}/{all}",
            CircularProgressBarColor = new Color(252, 120, 38),
            CircularProgressBarTextColor = Color.White,
            UseGradientBackground = true,
        }.Show();
    }

    protected override void InitializeAfterHydrate()
    {
        // Tell needs the event, the unlocked feature and the inbox. They may come in whatever
        // order, so a change of each one tries again.
        Events.Add<ChallengesUpdatedEvent>(Tell);
        Events.Add<FeatureMilestoneUpdatedEvent>(Tell);
        Events.Add<ChallengeProgressedHubletEvent>(this);
        Events.Add(Tell, _inbox.IsEnabledObservable);
    }

    private void Tell()
    {
        // The remembered id stops a second message, as the subscribed events can come repeatedly
        // during one event.
        if (
            !_inbox.IsEnabledObservable.Value
            || !_event.IsChallengeActive
            || _event.VadevIdeveChallengeModel is not { Id: var id }
            || Model.AnnouncedEvent == id
        )
            return;
        // Set and saved before the push, which isn't awaited, so that a Tell in the meantime
        // returns early.
        Model.AnnouncedEvent = id;
        Save();
        _inbox.PushToInbox(MakeMessage($"NewVadevIdeveChallenge{id}")).DoNotAwait(Log<VadevIdeveNews>.Instance);
    }

    /// <summary>
    /// The id, "NewVadevIdeveChallenge7" for event 7, also goes into the link. EventEndsAt is
    /// multiplied by 1000 to be in milliseconds like the start.
    /// </summary>
    private InboxMessageDataObject MakeMessage(string id) =>
        new()
        {
            Id = id,
            Title = LocFormatData.Of("vadev_ideve_inbox_title"),
            Message = LocFormatData.Of("vadev_ideve_inbox_message"),
            CtaText = LocFormatData.Of("event_play"),
            CtaDeeplink = $"?lx_action=navigate&lx_screen=vadev_ideve&lx_inbox_message_id={id}",
            MsgType = new(InboxMessageType.Deeplink),
            StartTimestamp = TimeUtils.ServerUnixMS(),
            EndTimestamp = _event.EventEndsAt * 1000,
            ShowExpiry = true,
            ImageAddress = "pictures/inbox/vadev_ideve",
        };
}

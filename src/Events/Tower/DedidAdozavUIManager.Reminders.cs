using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// When the tower opens, and a day before it closes.
public sealed partial class DedidAdozavUIManager
    : ILocalNotificationProvider,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>,
        IEventSubscriber<RescheduleLocalNotificationsEvent>
{
    private const string Expiring = "expiring";

    private static readonly LocalNotificationDateJitterConfig Jitter = new(1800, 60);

    private long DayBeforeEnd => _tower.EventEndsAt - TimeUtils.DayInSeconds;

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == Expiring
            ? new()
            {
                Info = new(LocMain.Text("tower_name"), LocMain.Text("tower_reminder")),
                CtaText = LocMain.Text("event_play"),
                SmallIcon = "pictures/events/tower/chest",
                Action = _ => EnterFromNotice(),
            }
            : null;

    /// <summary>The tower may have been open before the player could see it.</summary>
    public void OnEvent(FeatureMilestoneUpdatedEvent eventData) => TellOfOpening();

    /// <summary>The player wants notices again.</summary>
    public void OnEvent(RescheduleLocalNotificationsEvent eventData) =>
        RemindAgain().DoNotAwait(Log<DedidAdozavUIManager>.Instance);

    protected override void InitializeAfterHydrate()
    {
        Events.Add<ChallengesUpdatedEvent>(() =>
        {
            TellOfOpening();
            RememberClimb();
        });
        Events.Add<EventCarouselNeedsUpdateEvent>(RememberClimb);
        Events.Add<FeatureMilestoneUpdatedEvent>(this);
        Events.Add<RescheduleLocalNotificationsEvent>(this);
    }

    /// <summary>The tower may close while the notice is there.</summary>
    private void EnterFromNotice()
    {
        if (_tower.IsChallengeActive)
            AttemptToEnterDedidAdozav(SurfacingPoint.Notification);
        else
            ShowEventEnded(hasWon: Model.ClimbedEvent > 0);
    }

    private async Task RemindAgain()
    {
        await _tower.WhenEventsKnown;
        if (_tower.IsChallengeActive && DayBeforeEnd > TimeUtils.ServerUnix())
            Remind(DayBeforeEnd);
    }

    private void Remind(long time) =>
        _reminders.ScheduleLocalNotification(
            new(new(LocalNotificationFeature.DedidAdozav, Expiring, $"{_tower.ChallengeModel?.Id}"), time, Jitter)
        );

    /// <summary>Once for each event.</summary>
    private void TellOfOpening()
    {
        if (!_tower.IsChallengeActive || _tower.ChallengeModel is not { Id: var running } || Model.Reminded == running)
            return;
        Model.Reminded = running;
        Save();
        Remind(Math.Max(TimeUtils.ServerUnix(), DayBeforeEnd));
        new StandardInlineNotificationConfig
        {
            TitleLocKey = "tower_name",
            MessageLocKey = "tower_begins",
            CtaTextLocKey = "event_play",
            Icon = AssetRef.Of("pictures/events/tower/chest"),
            ClickHandler = EnterFromNotice,
            IsStillTrue = () => _tower.ChallengeModel?.Id == running && Model.IntroducedEvent != running && !IsInTower,
        }.Show();
    }
}

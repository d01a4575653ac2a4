using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// When the tower opens, and a day before it closes.
public sealed partial class DedidAdozavUIManager
    : ILocalNotificationProvider,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>
{
    private const string Expiring = "expiring";

    private static readonly LocalNotificationDateJitterConfig Jitter = new(1800, 60);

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

    public void OnEvent(ChallengesUpdatedEvent eventData) => TellOfOpening();

    /// <summary>It may have been open before the player could see it.</summary>
    public void OnEvent(FeatureMilestoneUpdatedEvent eventData) => TellOfOpening();

    protected override void InitializeAfterHydrate()
    {
        _events.Add<ChallengesUpdatedEvent>(this);
        _events.Add<FeatureMilestoneUpdatedEvent>(this);
    }

    protected override void DeInitializeBeforeModelReset() => _events.End();

    /// <summary>The tower may close while the notice is there.</summary>
    private void EnterFromNotice()
    {
        if (_tower.IsChallengeActive)
            AttemptToEnterDedidAdozav(SurfacingPoint.Notification);
        else
            ShowEventEnded(hasWon: Model.ClimbedEvent > 0);
    }

    /// <summary>Once for each event.</summary>
    private void TellOfOpening()
    {
        if (!_tower.IsChallengeActive || _tower.ChallengeModel is not { Id: var running } || Model.Reminded == running)
            return;
        Model.Reminded = running;
        Save();
        var time = Math.Max(TimeUtils.ServerUnix(), _tower.EventEndsAt - TimeUtils.DayInSeconds);
        _reminders.ScheduleLocalNotification(
            new(new(LocalNotificationFeature.DedidAdozav, Expiring, $"{running}"), time, Jitter)
        );
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new StandardInlineNotificationConfig
                {
                    TitleLocKey = "tower_name",
                    MessageLocKey = "tower_begins",
                    CtaTextLocKey = "event_play",
                    Icon = AssetRef.Of("pictures/events/tower/chest"),
                    ClickHandler = EnterFromNotice,
                    IsStillTrue = () => _tower.ChallengeModel?.Id == running,
                }
            )
        );
    }
}

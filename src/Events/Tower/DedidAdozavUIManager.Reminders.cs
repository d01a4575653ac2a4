using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// When the tower opens, and a day before it closes.
public sealed partial class DedidAdozavUIManager : ILocalNotificationProvider, IEventSubscriber<ChallengesUpdatedEvent>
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
                Action = _ => AttemptToEnterDedidAdozav(SurfacingPoint.Notification),
            }
            : null;

    /// <summary>Once for each event.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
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
                    ClickHandler = () => AttemptToEnterDedidAdozav(SurfacingPoint.Notification),
                }
            )
        );
    }

    protected override void InitializeAfterHydrate() => _events.Add<ChallengesUpdatedEvent>(this);

    protected override void DeInitializeBeforeModelReset() => _events.End();
}

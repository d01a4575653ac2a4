using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// Who has solved one is told of those of the next days.
public sealed partial class WordSearchUIManager
    : ILocalNotificationProvider,
        IEventSubscriber<RescheduleLocalNotificationsEvent>
{
    private const string NewPuzzle = "new_puzzle";
    private const int Days = 7;

    /// <summary>By universal time.</summary>
    private const int Hour = 17;

    private static readonly LocalNotificationDateJitterConfig Jitter = new(600, 60);

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == NewPuzzle
            ? new()
            {
                Info = new(LocMain.Text("word_search_title"), LocMain.Text("word_search_reminder")),
                CtaText = LocMain.Text("puzzle_card_play"),
                SmallIcon = "pictures/modes/word_search",
                Action = _ =>
                {
                    WordSearchTaxonomy.TrackNotification("clicked");
                    ShowWordSearchScreen().DoNotAwait(Log<WordSearchUIManager>.Instance);
                },
            }
            : null;

    /// <summary>A log-out has cancelled all.</summary>
    public void OnEvent(RescheduleLocalNotificationsEvent eventData) =>
        RemindAgain().DoNotAwait(Log<WordSearchUIManager>.Instance);

    protected override void InitializeInternal() => Events.Add<RescheduleLocalNotificationsEvent>(this);

    private async Task RemindAgain()
    {
        if (await _wordSearch.FetchWordSearchPuzzle() && _wordSearch.Model.NumPuzzlesComplete > 0)
            RemindOfNextDays();
    }

    private void RemindOfNextDays()
    {
        WordSearchTaxonomy.TrackNotification(null);
        _notifications.CancelLocalNotificationsByType(LocalNotificationFeature.WordSearch, NewPuzzle);
        var now = TimeUtils.ServerUnix();
        // A new player's first ones have no day.
        var tomorrow = now + (_wordSearch.TimeToRolloverSeconds is > 0 and var left ? left : TimeUtils.DayInSeconds);
        tomorrow -= tomorrow % TimeUtils.DayInSeconds;
        for (var day = 0; day < Days; day++)
            _notifications.ScheduleLocalNotification(
                new(
                    new(LocalNotificationFeature.WordSearch, NewPuzzle, $"{day}"),
                    tomorrow + day * TimeUtils.DayInSeconds + Hour * TimeUtils.HourInSeconds,
                    Jitter
                )
            );
    }
}

/*
 * Checks when a scheduled reminder is shown, replaced, dropped or called off, using a clock that
 * the tests skip forward. Words supplies the text and Desktop records the titles shown; both
 * belong to the test and so outlive a restart of the app. When the player has the game in front,
 * the reminder arrives as an event instead of a notice.
 */
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class LocalNotificationManagerTest : IDisposable
{
    private static readonly LocalNotificationIdentifier Reminder = new(LocalNotificationFeature.WOTD, "todays_word");

    private readonly Desktop _desktop = new();
    private readonly Words _words = new();
    private TestApp _app;

    public LocalNotificationManagerTest()
    {
        _app = new(table => table.AddLinks().AddLogin().AddNotices(_desktop));
        Begin();
    }

    private LocalNotificationManager Manager => _app.Get<LocalNotificationManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_reminder_outlives_a_restart_and_comes_once_where_the_player_looks()
    {
        Schedule(minutes: 10);
        // The same identifier again replaces the first time: nothing may show after 15 minutes,
        // and one notice after 20.
        Schedule(minutes: 20);
        _app.Run(6);
        _app = _app.Restart();
        Begin();
        var banners = new Heard<LocalNotificationReceivedInForegroundEvent>();

        _app.Skip(TimeSpan.FromMinutes(15));
        Assert.Empty(_desktop.Shown);
        _app.Skip(TimeSpan.FromMinutes(5));
        _app.Run(1);
        Assert.Equal(["The word"], _desktop.Shown);
        Assert.Equal(0, banners.Count);

        _desktop.IsInFront = true;
        Schedule(minutes: 1);
        _app.Skip(TimeSpan.FromMinutes(1));
        // The second reminder adds a banner, while the count of notices stays at the one from
        // before.
        Assert.Equal((1, 1), (banners.Count, _desktop.Shown.Count));
    }

    [Fact]
    public void What_has_no_title_has_its_text_as_one()
    {
        _words.Title = null;
        Schedule(minutes: 1);
        _app.Skip(TimeSpan.FromMinutes(1));
        Assert.Equal(["is there"], _desktop.Shown);
    }

    [Fact]
    public void What_fell_due_while_the_machine_slept_or_was_called_off_is_not_told()
    {
        Schedule(minutes: 10);
        // The clock jumps from before the due time to almost eight hours after it, and a reminder
        // that late is dropped.
        _app.Skip(TimeSpan.FromHours(8));
        Schedule(minutes: 10);
        Manager.CancelLocalNotificationsByType(Reminder.Feature, Reminder.Type);
        _app.Skip(TimeSpan.FromMinutes(10));
        Assert.Empty(_desktop.Shown);
    }

    /// <summary>
    /// Draws fall on multiples of the interval, with the window itself as the last: 1000 and 300
    /// end in 900 and 1000. With both at 3 the draws are the whole numbers below 3, and an empty
    /// window leaves only 0.
    /// </summary>
    [Theory]
    [InlineData(3600, 900, new[] { 0, 900, 1800, 2700, 3600 })]
    [InlineData(1000, 300, new[] { 0, 300, 600, 900, 1000 })]
    [InlineData(3, 3, new[] { 0, 1, 2 })]
    [InlineData(0, 3, new[] { 0 })]
    public void Players_hear_of_the_same_thing_at_different_times(int window, int interval, int[] expected)
    {
        var chance = new Random(1);
        var jitter = new LocalNotificationDateJitterConfig(window, interval);
        // A hundred draws from a fixed seed are enough to meet each possible value, and Distinct
        // and Order turn them into the expected list.
        Assert.Equal(expected, Enumerable.Range(0, 100).Select(_ => jitter.Draw(chance)).Distinct().Order());
    }

    /// <summary>
    /// Needed after a restart too, since the new app knows neither the permission nor the provider.
    /// </summary>
    private void Begin()
    {
        _app.Get<BriskoPushNotification>().AreAllowed = true;
        Manager.RegisterProvider(Reminder.Feature, _words);
        _app.Until(() => Manager.IsInitialized.Value);
    }

    /// <summary>
    /// Takes the app's clock and not the machine's, so that Skip can reach the due time.
    /// </summary>
    private void Schedule(int minutes) =>
        Assert.True(
            Manager.ScheduleLocalNotification(
                new(Reminder, _app.Clock.GetUtcNow().AddMinutes(minutes).ToUnixTimeSeconds())
            )
        );

    private sealed class Words : ILocalNotificationProvider
    {
        public string? Title { get; set; } = "The word";

        public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
            identifier == Reminder ? new() { Info = new(Title, "is there") } : null;
    }

    private sealed class Desktop : INotificationPlatform
    {
        public List<string> Shown { get; } = [];

        public bool IsInFront { get; set; }

        public bool HasNotices => true;

        public void Show(string key, string title, string text, Action tapped) => Shown.Add(title);

        /// <summary>
        /// Empties the record as well, so Shown holds only what is still on the desktop.
        /// </summary>
        public void WithdrawAll() => Shown.Clear();
    }
}

using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using static Lexaloo.Game.LocalNotificationIdentifierModel;

namespace Lexaloo.Game;

/// <summary>
/// Reminds the player at a time that a feature names: by a banner while he looks at the game, else by a notice of the
/// desktop, if he wants such notices. What falls due while the game isn't there, or the machine sleeps, is left out.
/// </summary>
public sealed class LocalNotificationManager : InjectableBaseWithModel<LocalNotificationIdentifierModel>, ITickedManager
{
    /// <summary>In seconds. Later than that it is no news.</summary>
    private const int Patience = 60;

    private readonly INotificationPlatform _platform;
    private readonly BriskoPushNotification _permission;
    private readonly Func<UserManager?> _users;
    private readonly IReadOnlyObservable<bool> _allManagersInitialized;
    private readonly Random _chance;
    private readonly Dictionary<LocalNotificationFeature, ILocalNotificationProvider> _providers = [];

    /// <summary>In this frame. Features take all of theirs back when anything changes, and mostly plan the same again.</summary>
    private readonly List<Reminder> _takenBack = [];

    /// <summary>When the first is due, in seconds of Unix time.</summary>
    private long _next = long.MaxValue;

    public LocalNotificationManager(
        INotificationPlatform platform,
        BriskoPushNotification permission,
        Func<UserManager?> users,
        IReadOnlyObservable<bool> allManagersInitialized,
        Random chance
    )
    {
        (_platform, _permission, _users) = (platform, permission, users);
        (_allManagersInitialized, _chance) = (allManagersInitialized, chance);
        Init();
    }

    public void RegisterProvider(LocalNotificationFeature feature, ILocalNotificationProvider provider)
    {
        if (!_providers.TryAdd(feature, provider))
            Log<LocalNotificationManager>.Error("providers already contains {0}!", feature);
    }

    /// <summary>Takes the place of an earlier one with the same identifier that isn't due yet.</summary>
    /// <returns>Whether the feature has such a reminder.</returns>
    public bool ScheduleLocalNotification(ScheduledLocalNotification request)
    {
        if (GetConfig(request.Identifier) is not { } config)
        {
            Log<LocalNotificationManager>.Error("Can not find config for the {0}", request.Identifier.Feature);
            return false;
        }
        var text = new LocalNotificationText(
            request.Text?.Title ?? config.Info.Title,
            request.Text?.Message ?? config.Info.Message
        );
        var known = Model.Reminders.Concat(_takenBack).FirstOrDefault(IsTheSame);
        Model.Reminders.RemoveAll(reminder =>
            reminder == known || reminder.Identifier == request.Identifier && !IsDue(reminder)
        );
        _takenBack.RemoveAll(reminder => reminder.Identifier == request.Identifier);
        Model.Reminders.Add(
            known ?? new Reminder(request.Identifier, request.Date + (request.DateJitter?.Draw(_chance) ?? 0), text)
        );
        if (known is null)
            LocalNotificationTaxonomy.TrackPushNotificationScheduled(request.Identifier);
        Keep();
        return true;

        bool IsTheSame(Reminder reminder) =>
            reminder.Identifier == request.Identifier
            && reminder.Text == text
            && (
                IsDue(reminder)
                    // The time left may be counted to a second more or less.
                    ? request.Date <= reminder.Date + Patience
                    : reminder.Date >= request.Date
                        && reminder.Date <= request.Date + (request.DateJitter?.JitterWindowSeconds ?? 0)
            );
    }

    public void CancelLocalNotification(LocalNotificationIdentifier identifier) =>
        Cancel(reminder => reminder.Identifier == identifier && !IsDue(reminder));

    /// <summary>
    /// Leaves what is due and will be told in this frame: what a reminder tells of is often what has its feature plan anew.
    /// </summary>
    public void CancelLocalNotificationsByType(LocalNotificationFeature feature, string type) =>
        Cancel(reminder =>
            reminder.Identifier.Feature == feature && reminder.Identifier.Type == type && !IsDue(reminder)
        );

    public void CancelAllLocalNotifications() => Cancel(static _ => true);

    public void Update()
    {
        foreach (var reminder in _takenBack)
            LocalNotificationTaxonomy.TrackPushNotificationCancelled(reminder.Identifier);
        _takenBack.Clear();
        var now = TimeUtils.ServerUnix();
        if (now < _next || !IsInitialized.Value)
            return;
        Reminder[] due = [.. Model.Reminders.Where(IsDue)];
        Model.Reminders.RemoveAll(due.Contains);
        Keep();
        foreach (var reminder in due.Where(reminder => now - reminder.Date <= Patience))
            Tell(reminder);
    }

    // No system keeps them, so each start goes on with what was stored.
    protected override void InitializeAfterHydrate() => FindNext();

    protected override void DeInitializeBeforeModelReset() => _next = long.MaxValue;

    protected override async Task DoLogin()
    {
        // The notifications' texts were written when they were planned.
        SessionEvents.Add<FontChangedEvent>(static () =>
            GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance)
        );
        await _allManagersInitialized.WhenValueIsTrueAsync();
        if (Model.IsComplete)
            return;
        GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance);
        Model.IsComplete = true;
        Save();
    }

    protected override void DoLogout()
    {
        CancelAllLocalNotifications();
        Model.IsComplete = false;
    }

    private LocalNotificationConfig? GetConfig(LocalNotificationIdentifier identifier) =>
        _providers.GetValueOrDefault(identifier.Feature)?.GetLocalNotificationConfig(identifier);

    private static bool IsDue(Reminder reminder) => reminder.Date <= TimeUtils.ServerUnix();

    private void Cancel(Predicate<Reminder> isMeant)
    {
        var cancelled = Model.Reminders.FindAll(isMeant);
        if (cancelled.Count == 0)
            return;
        Model.Reminders.RemoveAll(cancelled.Contains);
        _takenBack.AddRange(cancelled);
        Keep();
    }

    private void Keep()
    {
        FindNext();
        Save();
    }

    private void FindNext() =>
        _next = Model.Reminders.Select(static reminder => reminder.Date).DefaultIfEmpty(long.MaxValue).Min();

    private void Tell(Reminder reminder)
    {
        if (GetConfig(reminder.Identifier) is not { } config || _users()?.HearsOnlyOfTurns == true)
            return;
        if (!_platform.IsInFront)
        {
            // A notice needs a title.
            var (title, message) = reminder.Text.Title is { Length: > 0 } given
                ? (given, reminder.Text.Message ?? "")
                : (reminder.Text.Message ?? "", "");
            if (_permission.AreNotificationsEnabled && !config.ShowOnlyInlineNotif)
                _platform.Show($"{reminder.Identifier}", title, message, () => Open(reminder.Identifier, config));
            return;
        }
        if (config.DisableInlineNotif)
            return;
        if (config.ShowCustomInline is { } show)
            show(reminder.Identifier, reminder.Text);
        else
            GameEventBus.Instance.Dispatch(
                new LocalNotificationReceivedInForegroundEvent(
                    config,
                    reminder.Text,
                    () => GetConfig(reminder.Identifier) is { DisableInlineNotif: false },
                    () => Open(reminder.Identifier, config)
                )
            );
        config.OnShowInline?.Invoke();
    }

    private static void Open(LocalNotificationIdentifier identifier, LocalNotificationConfig config)
    {
        LocalNotificationTaxonomy.TrackPushNotificationClicked(identifier);
        config.Action?.Invoke(identifier);
    }
}

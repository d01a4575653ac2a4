/*
 * Decides whether quick play runs: the experiment must be on, a user present and a challenge
 * active. The event card, the ticket check and the reminder depend on this answer. Login
 * subscribes to three events and calls Prepare, which hands the ticket settings to the energy
 * manager and then plans the reminder for full tickets. A change of challenges goes through
 * Prepare again, while a change of tickets or a request to reschedule only plans the reminder
 * anew.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>Quick play: short games that cost tickets. It knows whether the event runs, and when all tickets are back.</summary>
public sealed class QuickPlayEventsManager
    : InjectableBase,
        IEventCarouselFeature,
        IFeatureCarouselFeature,
        ILocalNotificationProvider,
        IEventSubscriber<EnergyUpdatedEvent>,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<RescheduleLocalNotificationsEvent>
{
    public const EnergyType Tickets = EnergyType.QuickPlayEvent;

    /// <summary>
    /// Scheduling and cancelling both use this one identifier, so that a cancel meets the reminder
    /// that was planned before.
    /// </summary>
    private static readonly LocalNotificationIdentifier Refilled = new(
        LocalNotificationFeature.QuickPlay,
        LocalNotificationType.SoloChallengeNotificationType.EnergyRefilled
    );

    private readonly UserManager _users;
    private readonly ChallengesManager _challenges;
    private readonly LocalNotificationManager _reminders;
    private readonly ExvoManager _experiments;
    private readonly EnergyManager _energy;

    public QuickPlayEventsManager(
        UserManager users,
        ChallengesManager challenges,
        LocalNotificationManager reminders,
        ExvoManager experiments,
        EnergyManager energy
    )
    {
        (_users, _challenges, _reminders) = (users, challenges, reminders);
        (_experiments, _energy) = (experiments, energy);
        // This covers the whole quick play feature, so the two reminders that
        // QuickPlayLeaderboardManager schedules get their texts from here as well.
        reminders.RegisterProvider(LocalNotificationFeature.QuickPlay, this);
        Init(users, challenges, reminders, experiments, energy);
    }

    /// <summary>Also says what its leaderboard is called, and what the places win.</summary>
    public ExvoResult? QuickPlayEventsOptimization => _experiments.GetOptimization(ExvoOptimizations.QuickPlayEvents);

    /// <summary>
    /// Looked up on each call and not kept, so the answers built on it change as soon as the
    /// challenges do.
    /// </summary>
    public ChallengeModel? CurrentChallenge => _challenges.GetEarliestActiveChallenge(ChallengeType.QuickPlayEvent);

    public bool IsEventEnabled =>
        QuickPlayEventsOptimization.IsOn() && _users.CurrentUser is not null && CurrentChallenge is not null;

    /// <summary>The cheapest game takes one.</summary>
    public bool HasTicket => IsEventEnabled && _energy.GetEnergy(Tickets) > 0;

    public EventCarouselSection EventSection => EventCarouselSection.QuickPlayEvents;

    public bool ShouldShowEventCard => IsEventEnabled;

    public long EventStartedAt => CurrentChallenge?.StartedAtTimestamp ?? 0;

    /// <summary>
    /// 0 when no challenge is active; a reader can't take it for a real end without asking
    /// IsEventEnabled.
    /// </summary>
    public long EventEndsAt => CurrentChallenge?.EndedAtTimestamp ?? 0;

    public ChallengeType? EventChallengeType => ChallengeType.QuickPlayEvent;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.QuickPlayEvents;

    public int CardCount => IsEventEnabled ? 1 : 0;

    /// <summary>
    /// The type picks the text. The two leaderboard reminders have their own cases, and the refill
    /// reminder falls to the default, so a new type needs a case here or it will speak of tickets.
    /// </summary>
    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        new()
        {
            Info = new(
                LocMain.Text("quick_play_name"),
                LocMain.Text(
                    identifier.Type switch
                    {
                        QuickPlayLeaderboardManager.EndOfWeek => "quick_play_week_over",
                        QuickPlayLeaderboardManager.EndingSoon => "quick_play_ending_soon",
                        _ => "k3_quick_play_events_energy_refilled_notification",
                    }
                )
            ),
        };

    public void OnEvent(EnergyUpdatedEvent eventData)
    {
        // The event is raised for other kinds of energy too, and those don't move the time at
        // which the tickets are full.
        if (eventData.EnergyType == Tickets)
            ScheduleEnergyRefillNotification();
    }

    /// <summary>The event may begin while the game is open.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData) => Prepare();

    public void OnEvent(RescheduleLocalNotificationsEvent eventData) => ScheduleEnergyRefillNotification();

    protected override Task DoLogin()
    {
        SessionEvents.Add<EnergyUpdatedEvent>(this);
        SessionEvents.Add<ChallengesUpdatedEvent>(this);
        SessionEvents.Add<RescheduleLocalNotificationsEvent>(this);
        Prepare();
        return Task.CompletedTask;
    }

    private void Prepare()
    {
        // Without the event there are no settings worth handing over, as its variables would come
        // out as 0. The energy manager keeps what it has, and the call below cancels the reminder.
        if (IsEventEnabled)
            _energy.Configure(
                Tickets,
                new EnergySettings(
                    Variable("max_energy_balance"),
                    Variable("energy_recharge_rate"),
                    Variable("ticket_coin_cost"),
                    MaxOverCapEnergy: 0
                )
            );
        // Comes after Configure, so that the time is asked for with the new limit and recharge
        // rate in place.
        ScheduleEnergyRefillNotification();
    }

    /// <summary>
    /// Gives 0 when there is no experiment, and passes 0 as the default for a variable it lacks.
    /// </summary>
    private int Variable(string name) => QuickPlayEventsOptimization?.GetOrDefaultVariable(name, 0) ?? 0;

    private void ScheduleEnergyRefillNotification()
    {
        // The 0 for a missing event lies before any server time, so it ends in a cancel just as a
        // past moment does. At server time 1000, a value of 1600 schedules the reminder for 1600,
        // while 900 or 0 cancels it.
        var full = IsEventEnabled ? _energy.GetTimeOffFullEnergy(Tickets) : 0;
        if (full > TimeUtils.ServerUnix())
            _reminders.ScheduleLocalNotification(new(Refilled, full));
        else
            _reminders.CancelLocalNotification(Refilled);
    }
}

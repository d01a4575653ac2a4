using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>Says what the events' tab shows, and when it has a badge.</summary>
public sealed class InGameEventsUIManager
    : InjectableBaseWithModel<InGameEventsUIManagerModel>,
        IInGameEventsUIManager,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>
{
    private readonly ExvoManager _experiments;
    private readonly EventCarouselManager _events;

    public InGameEventsUIManager(ExvoManager experiments, EventCarouselManager events)
    {
        (_experiments, _events) = (experiments, events);
        Init(experiments, events);
    }

    public bool GameModesInTabEnabled => IsOn("game_modes_in_tab");

    public bool EventsInTabEnabled => IsOn("events_in_tab");

    /// <summary>Names that nobody knows are passed over.</summary>
    public IEnumerable<EventSectionTypes> ExvoDailyPuzzleSectionOrdering =>
        (Tab?.GetJSONVariable<string[]>("daily_puzzles_section_ordering") ?? [])
            .Select(static name => name.StringEnumOrDefault<EventSectionTypes>())
            .Where(type =>
                type switch
                {
                    EventSectionTypes.Events => EventsInTabEnabled,
                    EventSectionTypes.DailyPuzzles => GameModesInTabEnabled,
                    _ => false,
                }
            );

    /// <summary>Whether the tab had a badge when it was last opened.</summary>
    public bool WasBadgedWhenOpened => Model.WasBadgedWhenOpened;

    private ExvoResult? Tab => _experiments.GetOptimization(ExvoOptimizations.RN5ThTab);

    public bool ShouldShowRedBadges() => !GameModesInTabEnabled || EventsInTabEnabled;

    /// <summary>An event has begun of which the badge hasn't told yet.</summary>
    public bool ShouldShowBadgeText() =>
        IsOn("new_badging")
        && _events.GetRedBadgeCountForEventsTab() > 0
        && _events.CarouselSections.Any(card => !Model.BadgedSectionIdentifiers.Contains(card.Id));

    /// <summary>The player has had time to read it.</summary>
    public void AcknowledgeBadgeAnimation() =>
        Save(model => model.BadgedSectionIdentifiers = [.. _events.CarouselSections.Select(static card => card.Id)]);

    public void OnEventsTabOpened()
    {
        var badge = _events.GetRedBadgeCountForEventsTab();
        (Model.WasBadgedWhenOpened, Model.LastViewedTime) = (badge > 0, TimeUtils.ServerUnix());
        Save();
        InGameEventsTaxonomy.TrackInGameEventsOpen(badge);
    }

    /// <summary>Events that the player has just unlocked get their cards.</summary>
    public void OnEvent(FeatureMilestoneUpdatedEvent eventData) =>
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);

    protected override Task DoLogin()
    {
        SessionEvents.Add<FeatureMilestoneUpdatedEvent>(this);
        return Task.CompletedTask;
    }

    private bool IsOn(string variable) => Tab.IsOn(variable);
}

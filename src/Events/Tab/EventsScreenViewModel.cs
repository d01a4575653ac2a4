/*
 * Builds the list of sections on the events' tab and keeps the badge of that tab.
 * InitializeInternal subscribes to what can change the list; most of it goes through OnceArrived
 * to Show, which has the bindings read the list again and then sets the badge. The list is
 * computed on each read from the ordering, the carousel and the game modes, while _known carries
 * section objects over from one read to the next. The badge is a number or, for the length of
 * MarkAsSeenDelay, a text.
 */
using Brisko.Core.Tasks;

namespace Lexaloo.Events;

/// <summary>The tab that tells what runs now, and for how long.</summary>
public sealed class EventsScreenViewModel : ScreenViewModel
{
    private static readonly TimeSpan MarkAsSeenDelay = TimeSpan.FromSeconds(5);

    /// <summary>
    /// True while the delay in ShowBadgeText runs. Updates that come meanwhile leave the text alone
    /// instead of putting the number there, and don't start a second delay.
    /// </summary>
    private bool _isTextShown;

    /// <summary>An event that stays keeps its place in the list, and so does its cell.</summary>
    private readonly Dictionary<string, EventsTabSection> _known = [];

    public IReadOnlyList<EventsTabSection> SectionsToDisplay
    {
        get
        {
            if (IsAwaited)
                return [];
            var shown = Tab.ExvoDailyPuzzleSectionOrdering.SelectMany(SectionsOf).ToList();
            // With neither events nor game modes the list holds a single None section, whose entry
            // is this view model. An empty list thus means only that the answer is still awaited.
            return shown.Count > 0 ? shown : [SectionFor(nameof(EventSectionTypes.None), this)];
        }
    }

    /// <summary>What runs now isn't known yet, and nothing is left of the last time.</summary>
    public static bool IsAwaited =>
        ModelRoot.ChallengesManager.AreClassicChallengesKnown.IsAwaited
        && ModelRoot.EventCarouselManager.CarouselSections.Count == 0;

    private static InGameEventsUIManager Tab => ModelRoot.InGameEventsUIManager;

    public override void OnEvent(DidNavigateEvent eventData)
    {
        base.OnEvent(eventData);
        UpdateTabBadge();
    }

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) => routeName == NavigationRoute.Events;

    protected override void OnScreenNavigatedTo() => Tab.OnEventsTabOpened();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<EventCarouselUpdatedEvent>(ShowOnceArrived);
        Events.Add<GameModeSectionNeedsNotifyEvent>(ShowOnceArrived);
        Events.Add<OnRedBadgeEXVOUpdateEvent>(UpdateTabBadge);
        Events.Add<ExvoExperimentsFetchedEvent>(ShowOnceArrived);
        Events.Add(ShowOnceArrived, ModelRoot.ChallengesManager.AreClassicChallengesKnown);
        Show();
    }

    private void ShowOnceArrived() => OnceArrived(Show);

    private void Show()
    {
        NotifyPropertyChanged(nameof(SectionsToDisplay));
        NotifyPropertyChanged(nameof(IsAwaited));
        UpdateTabBadge();
    }

    private void UpdateTabBadge()
    {
        var count = ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.Events)
            ? ModelRoot.EventCarouselManager.GetRedBadgeCountForEventsTab()
            : 0;
        // The text needs the home screen and a card whose id isn't stored yet. With 3 badges and
        // one new card it shows the text; five seconds later the ids are stored, and the same
        // check gives the number 3.
        if (count == 0)
            SetBadgeTypeHide();
        else if (_isTextShown || ModelRoot.NavigationManager.IsOnHomeScreen && Tab.ShouldShowBadgeText())
            ShowBadgeText().DoNotAwait(Log<EventsScreenViewModel>.Instance);
        else
            SetBadgeTypeText(count);
    }

    /// <summary>The number of events takes its place.</summary>
    private async Task ShowBadgeText()
    {
        if (_isTextShown)
            return;
        _isTextShown = true;
        SetBadgeTypeAnimatedText(LocMain.Text("fifth_tab_badge_text"));
        await TaskUtil.Delay(MarkAsSeenDelay);
        // Cleared before UpdateTabBadge runs, which would otherwise take the text branch again and
        // leave the text standing.
        _isTextShown = false;
        if (!this.IsAlive())
            return;
        // Has to come before UpdateTabBadge: once the ids are stored ShouldShowBadgeText is false,
        // so the text doesn't start over.
        Tab.AcknowledgeBadgeAnimation();
        UpdateTabBadge();
    }

    private IEnumerable<EventsTabSection> SectionsOf(EventSectionTypes type) =>
        type == EventSectionTypes.Events
            ? ModelRoot.EventCarouselManager.CarouselSections.Select(card => SectionFor($"{card.SectionName}", card))
        : ModelRoot.GameModeManager.Sections.Count > 0 ? [SectionFor($"{type}", ModelRoot.GameModeManager)]
        : [];

    /// <summary>
    /// A section is used again only if both its name and its entry match. A changed entry gets a
    /// new section, which replaces the old one under that name.
    /// </summary>
    private EventsTabSection SectionFor(string cellType, object entry) =>
        _known.TryGetValue(cellType, out var known) && known.GetItemAtIndex(0).Equals(entry)
            ? known
            : _known[cellType] = new EventsTabSection(cellType, entry);
}

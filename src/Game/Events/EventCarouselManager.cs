using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Decides which events have a card now, and in which order. What is new comes first.</summary>
public sealed class EventCarouselManager : InjectableBaseWithModel<EventCarouselManagerModel>, IGamesListFeature
{
    private const long DefaultNewThreshold = TimeUtils.DayInSeconds;
    private const int DefaultAutoScrollInterval = 5;
    private const long DefaultEndingSoonThreshold = 2 * TimeUtils.HourInSeconds;

    private readonly ExvoManager _experiments;
    private readonly IRAManager _layout;
    private readonly ChallengesManager _challenges;
    private readonly Func<IEnumerable<IEventCarouselFeature>> _features;

    /// <summary>Those that were new since the login. No card moves under a player's finger because it isn't any more.</summary>
    private readonly HashSet<string> _wereNew = [];

    /// <param name="features">Asked when they all exist.</param>
    public EventCarouselManager(
        ExvoManager experiments,
        IRAManager layout,
        ChallengesManager challenges,
        Func<IEnumerable<IEventCarouselFeature>> features
    )
    {
        (_experiments, _layout, _challenges, _features) = (experiments, layout, challenges, features);
        Init(experiments, layout, challenges);
    }

    public IReadOnlyList<EventCarouselSectionData> CarouselSections { get; private set; } = [];

    /// <summary>Those above the games, where the solo challenge has a place of its own.</summary>
    public IReadOnlyList<EventCarouselSectionData> SectionsOfGamesList =>
        _layout.ShowSoloChallengeInEventCarousel
            ? CarouselSections
            : [.. CarouselSections.Where(static card => card.SectionName != EventCarouselSection.SoloChallenge)];

    /// <summary>In Unix seconds. Known after the last card has gone: whoever never had one needn't wait for it.</summary>
    public long? NextEventAt { get; private set; }

    public bool AutoScrollEnabled => _experiments.IsOn(ExvoOptimizations.EventCarousel, "auto_scroll");

    public int AutoScrollIntervalSeconds =>
        _experiments
            .GetOptimization(ExvoOptimizations.EventCarousel)
            ?.GetOrDefaultVariable("auto_scroll_interval_seconds", DefaultAutoScrollInterval)
        ?? DefaultAutoScrollInterval;

    public GamesListSectionType SectionType => GamesListSectionType.EventCarousel;

    /// <summary>One cell for all cards, or for when the next event begins.</summary>
    public IReadOnlyList<object> Items => SectionsOfGamesList.Count > 0 || NextEventAt is not null ? [this] : [];

    private IReadOnlyList<EventCarouselContentData> ContentOrdering =>
        _experiments
            .GetOptimization(ExvoOptimizations.EventCarousel)
            ?.GetJSONVariable<List<EventCarouselContentData>>("content_ordering")
        ?? [];

    /// <summary>What the player has tapped, or found by another way, isn't new to him any more.</summary>
    public void MarkEventCardAsClicked(EventCarouselSection section)
    {
        if (Find(section) is not { } feature || !Model.ClickedEventCarouselNames.Add(NameOf(feature)))
            return;
        ForgetPast();
        Save();
        UpdateSections();
    }

    /// <summary>Whether the event has a place here, so that other lists needn't have one.</summary>
    public bool IsEvent(string section) =>
        ContentOrdering.Any(content => content.Id == section)
        && Find(section.StringEnumOrDefault<EventCarouselSection>()) is not null;

    public int GetRedBadgeCountForEventsTab() =>
        CarouselSections.Count(card => card.IsNew && Find(card.SectionName)?.CountsForBadge == true);

    /// <returns>None when nothing is planned, or nobody could tell.</returns>
    public async Task<long?> GetSecondsUntilNextEvent()
    {
        var types = _features().Select(static feature => feature.EventChallengeType).OfType<ChallengeType>().ToList();
        var now = TimeUtils.ServerUnix();
        return (await _challenges.FetchFutureChallenges(ChallengePollType.EventCarousel, types, types.Count, []))
            .Select(static challenge => challenge.StartedAtTimestamp)
            .Where(start => start > now)
            .Select(start => (long?)(start - now))
            .Min();
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<EventCarouselNeedsUpdateEvent>(UpdateSections);
        SessionEvents.Add<ChallengesUpdatedEvent>(static () =>
            GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance)
        );
        SessionEvents.Add<WillPullToRefreshGamesEvent>(UpdateSections);
        SessionEvents.Add<ExvoExperimentsFetchedEvent>(UpdateSections);
        UpdateSections();
        return Task.CompletedTask;
    }

    protected override void DoLogout()
    {
        CarouselSections = [];
        _wereNew.Clear();
        NextEventAt = null;
    }

    private IEventCarouselFeature? Find(EventCarouselSection section) =>
        _features().FirstOrDefault(feature => feature.EventSection == section);

    private static string NameOf(IEventCarouselFeature feature) => $"{feature.EventSection} {feature.EventStartedAt}";

    /// <summary>An event that isn't known yet may still be the one that was tapped.</summary>
    private void ForgetPast()
    {
        foreach (var feature in _features().Where(static feature => feature.EventStartedAt > 0))
        {
            var (name, kind) = (NameOf(feature), $"{feature.EventSection} ");
            Model.ClickedEventCarouselNames.RemoveWhere(clicked =>
                clicked != name && clicked.StartsWith(kind, StringComparison.Ordinal)
            );
        }
    }

    private void UpdateSections()
    {
        var now = TimeUtils.ServerUnix();
        var cards = new List<EventCarouselSectionData>();
        foreach (var content in ContentOrdering)
        {
            if (
                Find(content.Id.StringEnumOrDefault<EventCarouselSection>())
                is not { ShouldShowEventCard: true } feature
            )
                continue;
            var isNew =
                now <= feature.EventStartedAt + (content.Metadata?.NewDurationOverrideSeconds ?? DefaultNewThreshold)
                && !Model.ClickedEventCarouselNames.Contains(NameOf(feature));
            var isEndingSoon =
                now
                >= feature.EventEndsAt
                    - (content.Metadata?.EndingSoonDurationOverrideSeconds ?? DefaultEndingSoonThreshold);
            cards.Add(
                new(feature.EventSection, cards.Count, isNew, isEndingSoon, NameOf(feature), feature.EventChallengeId)
            );
        }
        var before = CarouselSections.Select(static card => card.SectionName).ToHashSet();
        _wereNew.UnionWith(cards.Where(static card => card.IsNew).Select(static card => card.Id));
        CarouselSections = [.. cards.OrderByDescending(card => _wereNew.Contains(card.Id))];
        GameEventBus.Instance.Dispatch(EventCarouselUpdatedEvent.Instance);
        if (before.SetEquals(cards.Select(static card => card.SectionName)))
            return;
        if (cards.Count == 0)
            FindNextEvent().DoNotAwait(Log<EventCarouselManager>.Instance);
        // The cards above the games stay where they are until there are others.
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        // When one is over, another may have begun at the same moment.
        if (before.Except(cards.Select(static card => card.SectionName)).Any())
            FetchEvents().DoNotAwait(Log<EventCarouselManager>.Instance);
    }

    private async Task FindNextEvent()
    {
        NextEventAt = await GetSecondsUntilNextEvent() + TimeUtils.ServerUnix();
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    private Task<bool> FetchEvents() =>
        _challenges.FetchClassicChallengesByType(
            ChallengePollType.ChallengeExpiration,
            [.. _features().Select(static feature => feature.EventChallengeType).OfType<ChallengeType>()],
            shouldPrune: true,
            force: true
        );
}

using Lexaloo.Common.Enumerations;
using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Decides which features have cards above the games, and in which order.</summary>
public sealed class FeatureCarouselManager
    : InjectableBase,
        IGamesListFeature,
        IFeatureCarouselManager,
        IEventSubscriber<CarouselNeedsUpdateEvent>,
        IEventSubscriber<CarouselHighlightEvent>
{
    private readonly ExvoManager _experiments;
    private readonly IRAManager _layout;
    private readonly EventCarouselManager _eventCards;
    private readonly Func<IEnumerable<IFeatureCarouselFeature>> _features;
    private readonly HashSet<FeatureCarouselSectionData> _sectionsTracked = [];
    private readonly EventSubscriptions _events = new();
    private CarouselHighlightEvent? _highlight;
    private IReadOnlyList<FeatureCarouselSectionData>? _sections;

    /// <param name="features">Asked when they all exist.</param>
    public FeatureCarouselManager(
        ExvoManager experiments,
        IRAManager layout,
        EventCarouselManager eventCards,
        Func<IEnumerable<IFeatureCarouselFeature>> features
    )
    {
        (_experiments, _layout, _eventCards, _features) = (experiments, layout, eventCards, features);
        _events.Add<CarouselNeedsUpdateEvent>(this);
        _events.Add<CarouselHighlightEvent>(this);
        Init(experiments, layout, eventCards);
    }

    public IReadOnlyList<FeatureCarouselSectionData> VisibleSections => _sections ??= FindSections();

    public GamesListSectionType SectionType => GamesListSectionType.FeatureCarousel;

    /// <summary>One cell for all cards.</summary>
    public IReadOnlyList<object> Items => VisibleSections.Count > 0 ? [this] : [];

    public Task WhenReady => Task.WhenAll(_features().Select(static feature => feature.WhenReady));

    public void OnEvent(CarouselNeedsUpdateEvent eventData)
    {
        var had = _sections?.Count > 0;
        _sections = null;
        GameEventBus.Instance.Dispatch(CarouselUpdatedEvent.Instance);
        if (had != VisibleSections.Count > 0)
            GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    /// <summary>Waits for the cards, which may be out of sight.</summary>
    public void OnEvent(CarouselHighlightEvent eventData) => _highlight = eventData;

    private bool IsElsewhere(FeatureCarouselSection section) =>
        _layout.EventCarouselEnabled && _eventCards.IsEvent(section.GetEnumStringValue());

    /// <summary>Where in the games list the feature is: events have a carousel of their own, solo games may have a row.</summary>
    public GamesListSectionType PlaceOf(FeatureCarouselSection section) =>
        !IsElsewhere(section) ? GamesListSectionType.FeatureCarousel
        : section == FeatureCarouselSection.SoloChallenge && !_layout.ShowSoloChallengeInEventCarousel
            ? GamesListSectionType.SoloChallengeCreateYourTurn
        : GamesListSectionType.EventCarousel;

    public CarouselHighlightEvent? TakeHighlight(GamesListSectionType place)
    {
        if (_highlight is not { } highlight || PlaceOf(highlight.Section) != place)
            return null;
        _highlight = null;
        return highlight;
    }

    /// <summary>Each card counts once a login.</summary>
    public void TrackFeatureCarouselSectionViewed(int page)
    {
        if (VisibleSections is not { Count: > 0 } cards)
            return;
        var card = cards[Math.Max(page, 0) % cards.Count];
        if (_sectionsTracked.Add(card))
            FeatureCarouselTaxonomy.TrackFeatureCarouselCellViewed(card, cards);
    }

    protected override void DoLogout()
    {
        _sections = null;
        _sectionsTracked.Clear();
        _highlight = null;
    }

    protected override void Dispose(bool disposing)
    {
        _events.End();
        base.Dispose(disposing);
    }

    private IReadOnlyList<FeatureCarouselSectionData> FindSections()
    {
        var features = _features().ToLookup(static feature => feature.SectionName);
        var order = _experiments
            .GetOptimization(ExvoOptimizations.FeatureCarousel)
            ?.GetJSONVariable<string[]>("content_ordering")
            ?? [];
        // What has moved into the inbox, if there is one.
        var inbox = _experiments.GetOptimization(ExvoOptimizations.Inbox);
        var elsewhere = inbox.IsOn() ? inbox.GetOrDefaultVariable("carousel_cells_excluded", "").Split(',') : [];
        return
        [
            .. from name in order.Except(elsewhere)
            let kind = name.StringEnumOrDefault<FeatureCarouselSection>()
            // What is no kind is one piece of news, which then isn't among the others.
            let section = kind == FeatureCarouselSection.None ? FeatureCarouselSection.CommsChannel : kind
            where !IsElsewhere(section)
            from feature in features[section]
            from index in Enumerable.Range(0, feature.CardCount)
            let card = new FeatureCarouselSectionData(section, index, feature.GetBundleId(index))
            where
                section != FeatureCarouselSection.CommsChannel
                || (kind == section ? !order.Contains(card.BundleId) : card.BundleId == name)
            select card,
        ];
    }
}

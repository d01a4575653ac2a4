using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;

namespace Lexaloo.Home;

/// <summary>What runs now, one event after the other above the games, or when the next one begins.</summary>
public sealed class EventCarouselViewModel : CarouselCellViewModel
{
    private string? _seen;

    public override IReadOnlyList<object> CarouselSections => Cards;

    public static bool HasEvents => Cards.Count > 0;

    public static long TimeUntilNextEvent =>
        Math.Max((ModelRoot.EventCarouselManager.NextEventAt ?? 0) - TimeUtils.ServerUnix(), 0);

    protected override GamesListSectionType ListSection => GamesListSectionType.EventCarousel;

    protected override bool TurnsByItself => ModelRoot.EventCarouselManager.AutoScrollEnabled;

    private static IReadOnlyList<EventCarouselSectionData> Cards => ModelRoot.EventCarouselManager.SectionsOfGamesList;

    protected override int FindPage(FeatureCarouselSection section) =>
        Cards.ToList().FindIndex(card => card.SectionName.GetEnumStringValue() == section.GetEnumStringValue());

    protected override void OnPage(int page)
    {
        if (!HasEvents)
            return;
        var card = $"{Cards[Math.Max(page, 0) % Cards.Count].SectionName}";
        if (card != _seen)
            EventCarouselTaxonomy.TrackCardChanged(_seen, card, Cards);
        _seen = card;
    }

    protected override void Refresh()
    {
        base.Refresh();
        NotifyPropertyChanged(nameof(HasEvents));
        NotifyPropertyChanged(nameof(TimeUntilNextEvent));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Carousel.AutoPlayTimeoutSeconds = ModelRoot.EventCarouselManager.AutoScrollIntervalSeconds;
        base.InitializeInternal(parent, data);
        Events.Add<EventCarouselUpdatedEvent>(Refresh);
    }
}

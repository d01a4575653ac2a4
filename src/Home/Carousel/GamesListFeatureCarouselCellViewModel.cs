namespace Lexaloo.Home;

/// <summary>Cards of features, one after the other, above the games.</summary>
public sealed class GamesListFeatureCarouselCellViewModel
    : CarouselCellViewModel,
        IEventSubscriber<CarouselUpdatedEvent>
{
    public override IReadOnlyList<object> CarouselSections => Cards;

    protected override GamesListSectionType ListSection => GamesListSectionType.FeatureCarousel;

    private static IReadOnlyList<FeatureCarouselSectionData> Cards => ModelRoot.FeatureCarouselManager.VisibleSections;

    public void OnEvent(CarouselUpdatedEvent eventData) => Refresh();

    protected override int FindPage(FeatureCarouselSection section) =>
        Cards.ToList().FindIndex(card => card.SectionName == section);

    protected override void OnPage(int page) =>
        ModelRoot.FeatureCarouselManager.TrackFeatureCarouselSectionViewed(page);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CarouselUpdatedEvent>(this);
    }
}

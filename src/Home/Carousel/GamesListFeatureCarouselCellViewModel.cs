namespace Lexaloo.Home;

/// <summary>Cards of features, one after the other, above the games.</summary>
public sealed class GamesListFeatureCarouselCellViewModel : ViewModelBase, IEventSubscriber<CarouselUpdatedEvent>
{
    private EventHandle<CarouselUpdatedEvent>? _updated;

    [Set, RequireField]
    public Carousel Carousel { get; set; } = null!;

    public static IReadOnlyList<FeatureCarouselSectionData> CarouselSections =>
        ModelRoot.FeatureCarouselManager.VisibleSections;

    public static bool HasPages => CarouselSections.Count > 1;

    public void OnEvent(CarouselUpdatedEvent eventData) => Refresh();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_updated is null)
        {
            GameEventBus.Instance.Subscribe(this, ref _updated);
            Carousel.CurrentPage.Changed += HandlePage;
        }
        Refresh();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _updated);
        Carousel.CurrentPage.Changed -= HandlePage;
        base.OnDestroyed();
    }

    private void Refresh()
    {
        NotifyPropertyChanged(nameof(CarouselSections));
        NotifyPropertyChanged(nameof(HasPages));
        HandlePage(this, null);
    }

    private void HandlePage(object? sender, EventArgs? e) =>
        ModelRoot.FeatureCarouselManager.TrackFeatureCarouselSectionViewed(Carousel.CurrentPage.Value);
}

namespace Lexaloo.Home;

/// <summary>Cards of features, one after the other, above the games.</summary>
public sealed class GamesListFeatureCarouselCellViewModel
    : ViewModelBase,
        IEventSubscriber<CarouselUpdatedEvent>,
        IEventSubscriber<CarouselHighlightEvent>,
        IEventSubscriber<WillNavigateEvent>
{
    private CarouselHighlightEvent? _highlight;

    [Set, RequireField]
    public Carousel Carousel { get; set; } = null!;

    public static IReadOnlyList<FeatureCarouselSectionData> CarouselSections =>
        ModelRoot.FeatureCarouselManager.VisibleSections;

    public static bool HasPages => CarouselSections.Count > 1;

    /// <summary>With it a feature points at its card.</summary>
    public TooltipData Hint { get; private set; } = TooltipData.Hide;

    public string HintKey => _highlight?.TooltipDescriptionKey ?? "";

    public void OnHighlightShow(SceneObject hint) => _highlight?.OnShow?.Invoke();

    public void OnHighlightHide(SceneObject hint)
    {
        Hint = TooltipData.Hide;
        _highlight?.OnHide?.Invoke();
    }

    public void OnEvent(CarouselUpdatedEvent eventData) => Refresh();

    public void OnEvent(CarouselHighlightEvent eventData) => TakeHighlight();

    /// <summary>Nobody sees the cards turn while he plays.</summary>
    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.ToNavRoute.RouteName is NavigationRoute.Gameboard or NavigationRoute.Games)
            Carousel.AutoPlay = eventData.ToNavRoute.RouteName == NavigationRoute.Games;
        ShowHint(TooltipData.Hide);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CarouselUpdatedEvent>(this);
        Events.Add<CarouselHighlightEvent>(this);
        Events.Add<WillNavigateEvent>(this);
        Carousel.CurrentPage.Changed -= HandlePage;
        Carousel.CurrentPage.Changed += HandlePage;
        Refresh();
        TakeHighlight();
    }

    protected override void OnDestroyed()
    {
        Carousel.CurrentPage.Changed -= HandlePage;
        base.OnDestroyed();
    }

    private void TakeHighlight()
    {
        if (ModelRoot.FeatureCarouselManager.TakeHighlight() is not { } highlight)
            return;
        var page = CarouselSections.ToList().FindIndex(card => card.SectionName == highlight.Section);
        if (page < 0)
        {
            Log<GamesListFeatureCarouselCellViewModel>.Warn(
                "Section {0} isn't in the carousel but we are attempting to highlight it",
                highlight.Section
            );
            return;
        }
        Carousel.AutoPlay = false;
        Carousel.ScrollToPage(page);
        _highlight = highlight;
        ShowHint(TooltipData.Show);
    }

    private void ShowHint(TooltipData hint)
    {
        if (hint == Hint)
            return;
        Hint = hint;
        NotifyPropertyChanged(nameof(Hint));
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

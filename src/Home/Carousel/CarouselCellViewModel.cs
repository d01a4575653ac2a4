namespace Lexaloo.Home;

/// <summary>Cards in the games list, one after the other.</summary>
public abstract class CarouselCellViewModel : HintedCellViewModel, IEventSubscriber<WillNavigateEvent>
{
    [Set, RequireField]
    public Carousel Carousel { get; set; } = null!;

    public abstract IReadOnlyList<object> CarouselSections { get; }

    public bool HasPages => CarouselSections.Count > 1;

    /// <summary>Nobody sees the cards turn while he plays.</summary>
    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.ToNavRoute.RouteName is NavigationRoute.Gameboard or NavigationRoute.Games)
            Carousel.AutoPlay = TurnsByItself && eventData.ToNavRoute.RouteName == NavigationRoute.Games;
        HideHint();
    }

    protected abstract GamesListSectionType ListSection { get; }

    protected virtual bool TurnsByItself => true;

    /// <returns>-1 for a card that isn't there.</returns>
    protected abstract int FindPage(FeatureCarouselSection section);

    /// <summary>The player sees this one.</summary>
    protected abstract void OnPage(int page);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CarouselHighlightEvent>(TakeHighlight);
        Events.Add<WillNavigateEvent>(this);
        Carousel.CurrentPage.Changed -= HandlePage;
        Carousel.CurrentPage.Changed += HandlePage;
        Carousel.AutoPlay = TurnsByItself;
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
        if (ModelRoot.FeatureCarouselManager.TakeHighlight(ListSection) is not { } highlight)
            return;
        var page = FindPage(highlight.Section);
        if (page < 0)
        {
            Log<CarouselCellViewModel>.Warn(
                "Section {0} isn't in the carousel but we are attempting to highlight it",
                highlight.Section
            );
            return;
        }
        Carousel.AutoPlay = false;
        Carousel.ScrollToPage(page);
        ShowHint(highlight.TooltipDescriptionKey, highlight.OnShow, highlight.OnHide);
    }

    protected virtual void Refresh()
    {
        NotifyPropertyChanged(nameof(CarouselSections));
        NotifyPropertyChanged(nameof(HasPages));
        HandlePage(this, null);
    }

    private void HandlePage(object? sender, EventArgs? e) => OnPage(Carousel.CurrentPage.Value);
}

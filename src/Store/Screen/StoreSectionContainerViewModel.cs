namespace Lexaloo.Store;

/// <summary>The store's panel of the home screen.</summary>
public sealed class StoreSectionContainerViewModel : ScreenViewModel, IEventSubscriber<WillNavigateEvent>
{
    private const float RiseHeight = 500;
    private const float RiseSeconds = 0.6f;
    private const float SecondsBetweenCells = 0.06f;

    private readonly HashSet<(StoreSectionType Section, string Package)> _seen = [];
    private readonly HashSet<(StoreSectionType Section, string Package)> _unseen = [];
    private Sequence? _rise;
    private bool _isOnScreen;
    private bool _hasBeenOpened;

    /// <summary>Holds the cells of the list.</summary>
    [Set, RequireField]
    public SceneObject StoreContent { get; set; } = null!;

    /// <summary>The player has come from a game, and goes back there.</summary>
    public bool HasWayBack { get; private set; }

    public IReadOnlyList<StoreSectionPackagesModel> SectionModels { get; private set; } = [];

    /// <summary>What is sold here isn't known yet.</summary>
    public static bool IsAwaited => ModelRoot.EconomyManager.HasFetchedPackages.IsAwaited;

    /// <summary>
    /// Counts that the player sees a card. This screen makes its cards long before, and anew whenever offers change;
    /// there each counts once.
    /// </summary>
    /// <param name="packageId">None for the helpers.</param>
    public static void CountView(SceneObject card, StoreSectionType section, string packageId = "")
    {
        if (card.Above<StoreSectionContainerViewModel>() is not { } store)
            Track((section, packageId));
        else if (!store._isOnScreen)
            store._unseen.Add((section, packageId));
        else if (store._seen.Add((section, packageId)))
            Track((section, packageId));
    }

    public void OnBackPressed() => ModelRoot.NavigationManager.Back();

    /// <summary>The first time, everything rises into its place.</summary>
    public void OnEvent(WillNavigateEvent eventData)
    {
        if (_hasBeenOpened || !IsCurrentRouteForScreen(eventData.ToNavRoute.RouteName))
            return;
        _hasBeenOpened = true;
        _rise = new Sequence();
        foreach (var (index, cell) in StoreContent.Children.Index())
        {
            var place = cell.Place.LocalPosition.Y;
            _rise.Insert(
                index * SecondsBetweenCells,
                cell.Place.LocalMoveTo(Axis.Y, place, RiseSeconds).From(place - RiseHeight).Ease(Ease.OutQuad)
            );
        }
        StoreTaxonomy.TrackStoreOpen($"{eventData.FromNavRoute?.RouteName}", StoreTabType.Coins);
    }

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) => routeName == NavigationRoute.Store;

    protected override void OnScreenNavigatedTo()
    {
        _isOnScreen = true;
        HasWayBack = ModelRoot.NavigationManager.CurrentRoute.Value?.Parameters?.BackNavigationParams is not null;
        NotifyPropertyChanged(nameof(HasWayBack));
        foreach (var card in _unseen.Where(_seen.Add))
            Track(card);
        _unseen.Clear();
        ModelRoot.IAPManager.PrepareToSell();
        MarkAsSeen();
    }

    protected override void OnScreenNavigatedFrom()
    {
        _isOnScreen = false;
        ShowBadge();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotificationBadgeModel.BadgeLocation = RedBadgeLocation.Store;
        // The first look may make the store's managers, which say at once that there is something new.
        ShowSections();
        Events.Add<StoreUpdatedEvent>(ShowSections);
        Events.Add(ShowSections, ModelRoot.EconomyManager.HasFetchedPackages);
        Events.Add<WillNavigateEvent>(this);
    }

    /// <summary>A row may have room for more, or for less.</summary>
    protected override void OnBoxChanged()
    {
        if (SectionModels.Count > 0)
            ShowSections();
    }

    private static void Track((StoreSectionType Section, string Package) card)
    {
        if (card.Section == StoreSectionType.PowerupsInGame)
            StoreTaxonomy.TrackRemovePowerupUIView();
        else
            StoreTaxonomy.TrackOptimizedPackageView(card.Section, card.Package);
    }

    private void ShowSections()
    {
        // The list puts its cells where they belong then.
        _rise?.Kill(complete: true);
        _unseen.Clear();
        SectionModels = IsAwaited ? [] : ModelRoot.StoreUIManager.GetSectionsInOrder();
        NotifyPropertyChanged(nameof(SectionModels));
        NotifyPropertyChanged(nameof(IsAwaited));
        if (_isOnScreen)
            MarkAsSeen();
        else
            ShowBadge();
    }

    private void MarkAsSeen()
    {
        foreach (var package in StoreUIManager.NewPackagesIn(SectionModels))
            ModelRoot.EconomyManager.SetPackageIsSeen(package.PackageIdentifier, isSeen: true);
        ShowBadge();
    }

    private void ShowBadge()
    {
        // Who is here has it before his eyes, and the raised tab has no room for words.
        if (
            !_isOnScreen
            && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.StoreText)
            && ModelRoot.StoreUIManager.TabText is { } text
        )
            SetBadgeTypeAnimatedText(text);
        else if (StoreUIManager.NewPackagesIn(SectionModels).Count() is > 0 and var count)
            SetBadgeTypeText(count);
        else
            SetBadgeTypeHide();
    }
}

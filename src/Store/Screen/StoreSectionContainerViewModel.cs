using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Store;

/// <summary>The store's panel of the home screen.</summary>
public sealed class StoreSectionContainerViewModel : ScreenViewModel, IEventSubscriber<StoreUpdatedEvent>
{
    private EventHandle<StoreUpdatedEvent>? _storeUpdated;
    private bool _isOnScreen;
    private bool _hasBeenOpened;

    public IReadOnlyList<StoreSectionPackagesModel> SectionModels { get; private set; } = [];

    public void OnEvent(StoreUpdatedEvent eventData) => ShowSections();

    public override void OnEvent(DidNavigateEvent eventData)
    {
        base.OnEvent(eventData);
        if (!_isOnScreen || _hasBeenOpened)
            return;
        _hasBeenOpened = true;
        StoreTaxonomy.TrackStoreOpen($"{eventData.FromRoute?.RouteName}", StoreTabType.Coins);
    }

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) => routeName == NavigationRoute.Store;

    protected override void OnScreenNavigatedTo()
    {
        _isOnScreen = true;
        ModelRoot.IAPManager.PrepareToSell();
        MarkAsSeen();
    }

    protected override void OnScreenNavigatedFrom() => _isOnScreen = false;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_storeUpdated is null)
            GameEventBus.Instance.Subscribe(this, ref _storeUpdated);
        ShowSections();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _storeUpdated);
        base.OnDestroyed();
    }

    private void ShowSections()
    {
        SectionModels = ModelRoot.StoreUIManager.GetSectionsInOrder();
        NotifyPropertyChanged(nameof(SectionModels));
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
        if (StoreUIManager.NewPackagesIn(SectionModels).Count() is > 0 and var count)
            SetBadgeTypeText(count);
        else
            SetBadgeTypeHide();
    }
}

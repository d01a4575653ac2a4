using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>An offer above the games.</summary>
public sealed class OfferFeatureCarouselSectionViewModel
    : FeatureCarouselSectionViewModel,
        IEventSubscriber<IapPackagesValidatedEvent>
{
    private EventHandle<IapPackagesValidatedEvent>? _pricesTold;
    private OfferModel? _offer;

    public string Header => _offer?.FeatureCarousel?.Header ?? "";

    public string Title => _offer?.FeatureCarousel?.Title ?? "";

    public string Description => _offer?.FeatureCarousel?.Subtitle ?? "";

    public IAssetRef<object>? BackgroundImageAsset => _offer?.FeatureCarouselBackground;

    public string UsdCost => Package?.LocalizedCost ?? "";

    private PackageModel? Package => ModelRoot.EconomyManager.GetPackageModel(_offer?.PackageIdentifier);

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        if (Package is { } package)
            ModelRoot
                .StoreUIManager.PurchasePackage(package, "feature_carousel")
                .DoNotAwait(Log<OfferFeatureCarouselSectionViewModel>.Instance);
    }

    public void OnEvent(IapPackagesValidatedEvent eventData) => NotifyPropertyChanged(nameof(UsdCost));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_pricesTold is null)
            GameEventBus.Instance.Subscribe(this, ref _pricesTold);
        _offer = SectionData.BundleId is { } bundle ? ModelRoot.OffersManager.GetOffer(bundle) : null;
        NotifyPropertyChanged(nameof(Header));
        NotifyPropertyChanged(nameof(Title));
        NotifyPropertyChanged(nameof(Description));
        NotifyPropertyChanged(nameof(BackgroundImageAsset));
        NotifyPropertyChanged(nameof(UsdCost));
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _pricesTold);
        base.OnDestroyed();
    }
}

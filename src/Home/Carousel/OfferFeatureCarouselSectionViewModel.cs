using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Home;

/// <summary>An offer above the games.</summary>
public sealed class OfferFeatureCarouselSectionViewModel
    : FeatureCarouselSectionViewModel,
        IEventSubscriber<IapPackagesValidatedEvent>
{
    private OfferModel? _offer;

    public string Header => LocMain.Translate(_offer?.FeatureCarousel?.Header);

    public string Title => LocMain.Translate(_offer?.FeatureCarousel?.Title);

    public string Description => LocMain.Translate(_offer?.FeatureCarousel?.Subtitle);

    public IAssetRef<object>? BackgroundImageAsset => _offer?.FeatureCarouselBackground;

    /// <summary>The moving tiles that the offer brings.</summary>
    public CustomTileModel? DeluxeTileStyle => ModelRoot.OffersManager.GetDeluxeTileStyle(_offer);

    public bool HasDeluxeTileStyle => DeluxeTileStyle is not null;

    public string UsdCost => Package?.LocalizedCost ?? "";

    public long SecondsLeft => (long)Math.Max(_offer?.SecondsLeft ?? 0, 0);

    public bool HasExpiry => SecondsLeft > 0;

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
        Events.Add<IapPackagesValidatedEvent>(this);
        _offer = SectionData.BundleId is { } bundle ? ModelRoot.OffersManager.GetOffer(bundle) : null;
        NotifyEverything();
    }
}

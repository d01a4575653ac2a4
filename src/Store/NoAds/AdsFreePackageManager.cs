/*
 * Tells StoreManager which bundles to hold back, by the StoreBundles experiment and by whether the
 * player already has no ads. When that experiment is fetched, it dispatches OffersUpdatedEvent, on
 * which StoreManager filters its packages again.
 */
namespace Lexaloo.Store;

/// <summary>Says when the store sells a game without cards and banners for good.</summary>
public sealed class AdsFreePackageManager : InjectableBase, IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;

    public AdsFreePackageManager(EconomyManager economy, ExvoManager experiments)
    {
        (_economy, _experiments) = (economy, experiments);
        Init(economy, experiments);
    }

    private bool IsEnabled =>
        _experiments.GetOptimization(ExvoOptimizations.StoreBundles) is { } bundles
        && bundles.IsOn()
        && bundles.IsOn("bundle_a_enabled");

    public static bool IsAdsFreePackage(string packageId) => packageId == EconomyManager.NoAdsBundlePackageId;

    /// <summary>
    /// The power-up bundle is disabled in any case. The one without ads is disabled unless the
    /// experiment and its "bundle_a_enabled" are on and the player still has ads. Other ids give
    /// false.
    /// </summary>
    public bool IsDisabledAdsFreePackage(string packageId) =>
        packageId == EconomyManager.PowerUpBundlePackageId
        || IsAdsFreePackage(packageId) && !(IsEnabled && !_economy.HasNoAds());

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.StoreBundles.Name))
            GameEventBus.Instance.Dispatch(OffersUpdatedEvent.Instance);
    }

    protected override void InitializeInternal() => Events.Add<ExvoExperimentsFetchedEvent>(this);
}

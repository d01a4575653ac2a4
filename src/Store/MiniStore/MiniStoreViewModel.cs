/*
 * Gets the coin packs, the button's flag and two strings for tracking as arguments, and asks
 * StoreManager for the other offers itself. Opening and CloseMiniStore are each tracked once for
 * the small store, and once more if there are offers. Going to the full store tracks only the
 * click, then navigates and closes.
 */
namespace Lexaloo.Store;

/// <summary>Sells coins above whatever the player is doing.</summary>
public sealed class MiniStoreViewModel : DialogViewModelBase
{
    private IReadOnlyList<PackageModel> _packages = [];
    private bool _shouldShowFullStoreButton;
    private string _context = "";
    private string _source = "";

    public IReadOnlyList<PackageModel> CoinsPackageModels => _packages;

    public IReadOnlyList<StorePackageSectionModel> Offers { get; private set; } = [];

    public bool ShouldShowFullStoreButton => _shouldShowFullStoreButton;

    public void OnGoToStoreClicked()
    {
        StoreTaxonomy.TrackCoinMinistoreCTAClick();
        // Who leaves a game for the store comes back to it.
        ModelRoot.NavigationManager.NavigateTo(
            NavigationRoute.Store,
            new BasicNavigationRouteParameters { BackNavigationParams = ModelRoot.GameboardManager.GetWayBack() }
        );
        Close();
    }

    public void CloseMiniStore()
    {
        StoreTaxonomy.TrackMinistoreClosed(EconomyManager.StoreCoinProductId, _context);
        if (Offers.Count > 0)
            StoreTaxonomy.TrackCoinMinistoreClose(_source, _context);
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Arguments that don't fit end it here: Offers stays empty, and neither the base is
        // initialized nor a view tracked.
        if (!ValidateArguments(data, out _packages, out _shouldShowFullStoreButton, out _context, out _source))
            return;
        // Fetched before the base is initialized and kept, so closing tracks by the same offers as
        // opening.
        Offers = ModelRoot.StoreManager.GetPremiumItemsToShowOnMiniStore();
        base.InitializeInternal(parent, data);
        StoreTaxonomy.TrackMinistoreViewed(EconomyManager.StoreCoinProductId, _context);
        if (Offers.Count > 0)
            StoreTaxonomy.TrackCoinMinistoreViewed(_source, _context);
    }
}

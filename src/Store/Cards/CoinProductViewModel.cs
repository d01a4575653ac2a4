/*
 * Shows one pack of coins with price, amount and badge, and starts its purchase. Until
 * InitializeInternal has accepted a package, the texts are empty and a purchase does nothing.
 */
namespace Lexaloo.Store;

/// <summary>A pack of coins.</summary>
public sealed class CoinProductViewModel : ViewModelBase
{
    private PackageModel? _package;

    public string CostText => _package?.LocalizedCost ?? "";

    /// <summary>
    /// Only the first product gives the amount, so a package needs at least one.
    /// </summary>
    public string ProductQuantity => StringFormatUtility.FormatLong(_package?.PackageProducts[0].Quantity ?? 0);

    public IAssetRef<object>? PackageImage => AssetRef.Of(_package?.ThumbnailImage);

    public string BonusBadgeText =>
        (_package is null ? null : ModelRoot.StoreManager.GetBonusTag(_package)?.Badge) ?? "";

    public bool HasBadgeText => BonusBadgeText != "";

    public void PurchaseCoins()
    {
        if (_package is not null)
            ModelRoot
                .StoreUIManager.PurchasePackage(_package, "main_tab")
                .DoNotAwait(Log<CoinProductViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out PackageModel package, out int _))
            return;
        _package = package;
        base.InitializeInternal(parent, data);
        // Counted only after the arguments were accepted, so a card without a package isn't
        // counted as seen.
        StoreSectionContainerViewModel.CountView(Object, StoreSectionType.CoinPacks, package.PackageIdentifier);
        NotifyEverything();
    }
}

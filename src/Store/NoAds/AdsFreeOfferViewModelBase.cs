using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>
/// Offers days without cards and banners, and says what they cost and when they end; of another package, what it holds.
/// </summary>
public abstract class AdsFreeOfferViewModelBase : DialogViewModelBase
{
    public bool IsQuiet => Duration > 0;

    public string PackageName => Package is null ? "" : ModelRoot.StoreManager.GetNameForPackage(Package);

    public IEnumerable<PackageProductInstanceModel> Rewards =>
        Package?.PackageProducts.Where(static line =>
            line.Quantity > 0 && !EconomyManager.IsProductCooldown(line.ProductIdentifier)
        )
        ?? [];

    public int Duration =>
        Package?.PackageProducts is [{ ProductIdentifier: EconomyManager.StoreTempNoAdsProductId } days]
            ? (int)TimeSpan.FromSeconds(days.Quantity).TotalDays
            : 0;

    /// <summary>The first one is today.</summary>
    public IEnumerable<int> Days => Enumerable.Range(0, Duration);

    public string LastDay =>
        LocTimeUtils.GetLocalizedDate(TimeUtils.ServerDateTime().AddDays(Duration).ToLocalTime(), isShort: true);

    public string Price => Package?.LocalizedCost ?? "";

    protected abstract PackageModel? Package { get; }

    public abstract void OnCtaButtonPress();
}

using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>Offers days without cards and banners, and says what they cost and when they end.</summary>
public abstract class AdsFreeOfferViewModelBase : DialogViewModelBase
{
    public int Duration =>
        (int)TimeSpan.FromSeconds(Package?.PackageProducts.FirstOrDefault()?.Quantity ?? 0).TotalDays;

    /// <summary>The first one is today.</summary>
    public IEnumerable<int> Days => Enumerable.Range(0, Duration);

    public string LastDay => LocTimeUtils.GetLocalizedDate(TimeUtils.ServerDateTime().AddDays(Duration), isShort: true);

    public string Price => Package?.LocalizedCost ?? "";

    protected abstract PackageModel? Package { get; }

    public abstract void OnCtaButtonPress();
}

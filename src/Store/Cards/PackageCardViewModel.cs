/*
 * Presents the primary package of a store section and starts its purchase. Nearly everything is
 * worked out at each reading from the section, the package and the offer that belongs to it, so
 * InitializeInternal only stores the section and has the view read it all again. Without a package
 * the texts are empty and there is nothing to buy.
 */
using System.Globalization;

namespace Lexaloo.Store;

/// <summary>Sells a package: what is in it, how long yet, and for how much.</summary>
public sealed class PackageCardViewModel : ViewModelBase
{
    private StorePackageSectionModel? _section;

    public string PackageName => Package is null ? "" : ModelRoot.StoreManager.GetNameForPackage(Package);

    /// <summary>
    /// Lines without a quantity and cooldowns are left out, so HasOneThing and AboutKey go by what
    /// the player sees and not by all that is in the package.
    /// </summary>
    public IEnumerable<PackageProductInstanceModel> ProductModels =>
        Package?.PackageProducts.Where(static line =>
            line.Quantity > 0 && !EconomyManager.IsProductCooldown(line.ProductIdentifier)
        )
        ?? [];

    /// <summary>Of a single thing there is room to say what it does.</summary>
    public bool HasOneThing => ProductModels.Take(2).Count() == 1;

    public float ThingScale => HasOneThing ? 1.2f : 1;

    /// <summary>
    /// Describes the first thing only, which says enough only when HasOneThing holds.
    /// </summary>
    public string AboutKey => StoreManager.GetDescriptionKey(ProductModels.FirstOrDefault()?.ProductIdentifier ?? "");

    public bool IsIap => Package?.IsIap == true;

    /// <summary>
    /// The order matters: a subscription is asked for first, so it shows its call to action even if
    /// it is also bought with money. What is neither has its price in coins. OriginalCost reads
    /// this text and gives up unless it starts with a dollar sign.
    /// </summary>
    public string Cost =>
        Package is null ? ""
        : Package.IsSubscription ? ModelRoot.SubscriptionsManager.CtaText
        : IsIap ? Package.LocalizedCost ?? ""
        : StringFormatUtility.FormatLong(Package.CoinCost);

    /// <summary>
    /// OriginalCost also reads this as a number after taking out the percent sign. A badge with any
    /// other words therefore shows no former price.
    /// </summary>
    public string BadgeText => Offer?.StoreBadgeText ?? "";

    public bool HasBadgeText => BadgeText != "";

    /// <summary>What it would cost without the discount that the badge names, as "20 %"; a subscription's price.</summary>
    public string OriginalCost =>
        Package is { IsSubscription: true } ? Package.LocalizedCost ?? ""
        : Cost.StartsWith('$')
        && float.TryParse(Cost[1..], CultureInfo.InvariantCulture, out var price)
        && float.TryParse(BadgeText.Replace("%", ""), CultureInfo.InvariantCulture, out var percent)
            ? string.Create(CultureInfo.InvariantCulture, $"${price * (percent / 100 + 1):N2}")
        : "";

    /// <summary>Nobody pays that any more.</summary>
    public bool HasFormerCost => OriginalCost != "" && Package?.IsSubscription != true;

    /// <summary>
    /// An offer that has run out gives 0 instead of a negative time, and that hides the expiry.
    /// </summary>
    public long SecondsLeft => (long)Math.Max(Offer?.SecondsLeft ?? 0, 0);

    public bool HasExpiry => SecondsLeft > 0;

    private PackageModel? Package => _section?.PrimaryPackage;

    /// <summary>
    /// Found by the package's identifier; a package without an offer has neither badge nor expiry.
    /// </summary>
    private OfferModel? Offer => Package is null ? null : ModelRoot.OffersManager.GetOffer(Package.PackageIdentifier);

    private StoreSectionType Section =>
        _section?.IsBestOffer == true ? StoreSectionType.BestOffers : StoreSectionType.PremiumOffers;

    public void PurchasePackage()
    {
        if (Package is null)
            return;
        StoreTaxonomy.TrackOptimizedBuyButtonClicked(Section, Package.PackageIdentifier);
        // The pass that includes the extras is known by its prefix and suffix joined together, and
        // its click is counted once more on its own.
        if (
            Package.PackageIdentifier
            == EconomyManager.RewardsPassPremiumPassPrefix + EconomyManager.RewardsPassPremiumPassPlusSuffix
        )
            StoreTaxonomy.TrackPPRPCardClick();
        ModelRoot.StoreUIManager.PurchasePackage(Package, "main_tab").DoNotAwait(Log<PackageCardViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out StorePackageSectionModel section, out int _))
            return;
        _section = section;
        base.InitializeInternal(parent, data);
        // An empty section is logged and isn't counted as seen, but the card is still set up,
        // since its properties cope with a missing package.
        if (Package is null)
            Log<PackageCardViewModel>.Error("There is no package in {0}", section.StoreSubTabId);
        else
            StoreSectionContainerViewModel.CountView(Object, Section, Package.PackageIdentifier);
        NotifyEverything();
    }
}

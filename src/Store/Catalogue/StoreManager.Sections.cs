/*
 * Groups StorePackages into sections by tab and id, and picks from them what the store, its best
 * offers and the small store show. GetPackageSectionsForTab does the grouping; the premium and
 * small store methods filter, order and cut its result. Experiments can change the order, and
 * without their lists ids, ranks and StorePriority decide. No result is kept between calls, so
 * each follows the packages and experiments of that moment.
 */
using System.Globalization;

namespace Lexaloo.Store;

// Where packages stand.
public sealed partial class StoreManager
{
    private const int NumberCoinsPackageMiniStore = 3;
    private const string CoinPackagePrefix = "com.brisko.lexa3.coin.";

    /// <summary>
    /// Shared and without packages, so its offer code comes from the section type alone.
    /// GetBestOffers marks a copy and leaves this one as it is.
    /// </summary>
    private static readonly StorePackageSectionModel Offerwall = new(
        "tapjoy_offerwall",
        StorePackageSectionType.TapjoyOfferwall
    );

    private static readonly StorePackageSectionModel WebStore = new("qstore", StorePackageSectionType.QStore);

    /// <summary>The sections of the store by their names, from top to bottom.</summary>
    public IReadOnlyList<string> SingleListSectionSort => ListOf(TabUpdates, "section_sorting");

    private ExvoResult? TabUpdates => _experiments.GetOptimization(ExvoOptimizations.StoreTabUpdates);

    /// <summary>
    /// The part before "_tab_sub_" decides: "tab_3_tab_sub_1" gives "tab_3" and so Coins. The
    /// numbers aren't those of StoreTabType. Null or an unknown id gives Invalid.
    /// </summary>
    public static StoreTabType GetTabTypeForTabId(string? tabId) =>
        tabId?.Split("_tab_sub_")[0] switch
        {
            "tab_1" => StoreTabType.PowerUps,
            "tab_2" => StoreTabType.Premiums,
            "tab_3" => StoreTabType.Coins,
            _ => StoreTabType.Invalid,
        };

    public IReadOnlyList<StorePackageSectionModel> GetPackageSectionsForTab(StoreTabType tab)
    {
        // IndexOf gives -1 for a section that the order doesn't name, so it comes before the named
        // ones; with an empty order all tie and the id decides. An offer's id ends in its index
        // with two digits, so 2 and 10 become "02" and "10" and ordinal comparison keeps them in
        // number order.
        var order = GetSubTabOrder(tab);
        return
        [
            .. StorePackages
                .Where(package => GetTabTypeForTabId(package.StoreTab) == tab)
                .GroupBy(GetSectionId)
                .OrderBy(section => order.IndexOf(section.Key))
                .ThenBy(static section => section.Key, StringComparer.Ordinal)
                .Select(section => ToSection(section.Key, [.. section], order)),
        ];
    }

    /// <summary>Everything in the store that isn't coins, the best offers apart from the others.</summary>
    public (
        IReadOnlyList<StorePackageSectionModel> Best,
        IReadOnlyList<StorePackageSectionModel> Others
    ) GetPremiumSections()
    {
        // Null when the offerwall isn't to be shown; then both comparisons with IsBestOffer below
        // fail and it gets into neither list.
        var offerwall = _offerwall() is { ShouldDisplayStoreCell: true } shown ? shown : null;
        var all = GetPremiums(_webStore().ShowStoreCard);
        var best = GetBestOffers(all, offerwall?.IsBestOffer == true);
        var others = OrderByOfferCode(all.ExceptBy(best.Select(SubTabOf), SubTabOf))
            .Take(Math.Max(_offers.MaxPremiumOffersToShow, 2))
            .ToList();
        // The offerwall takes the place of the last one: four others become three and the
        // offerwall.
        return (best, offerwall?.IsBestOffer == false ? [.. others.SkipLast(1), Offerwall] : others);
    }

    /// <summary>What the small store offers beside coins. Whoever sees it has too few of them.</summary>
    public IReadOnlyList<StorePackageSectionModel> GetPremiumItemsToShowOnMiniStore() =>
        GetBestOffers(
            GetPremiums(_webStore().ShowMiniStoreCard)
                .FindAll(static section => section.Packages.All(static package => package.CoinCost == 0)),
            _offerwall().ShouldDisplayMiniStoreCell
        );

    /// <summary>The packs of coins that the small store offers.</summary>
    public IReadOnlyList<PackageModel> GetMiniStorePackages()
    {
        var packs = GetPackageSectionsForTab(StoreTabType.Coins)
            .SelectMany(static section => section.Packages)
            .Where(static package => package.PackageIdentifier.StartsWith(CoinPackagePrefix, StringComparison.Ordinal))
            .ToList();
        var config = _experiments.GetOptimization(ExvoOptimizations.GameboardStoreConfig);
        if (config.IsOn())
        {
            // An ending without a matching pack is skipped, so three endings with one unknown give
            // two packs. Then the choice isn't used, and the first packs in store order are taken
            // instead.
            var chosen = PickInOrder(packs, ListOf(config, "packages"));
            if (chosen.Count == NumberCoinsPackageMiniStore)
                return chosen;
        }
        return [.. packs.Take(NumberCoinsPackageMiniStore)];
    }

    /// <summary>
    /// Null outside the Coins tab, without the experiment or its variables, and when no variable
    /// has the package's id. A variable is parsed only after ContainsKey has found it.
    /// </summary>
    public BonusTagTexts? GetBonusTag(PackageModel package) =>
        GetTabTypeForTabId(package.StoreTab) != StoreTabType.Coins ? null
        : _experiments.GetOptimization(ExvoOptimizations.BonusTags) is { Variables: { } tags } result
        && tags.ContainsKey(package.PackageIdentifier)
            ? result.GetJSONVariable<BonusTagData>(package.PackageIdentifier)?.LocalizedTexts
        : null;

    private static List<string> ListOf(ExvoResult? experiment, string variable) =>
        experiment?.GetJSONVariable<List<string>>(variable) ?? [];

    private static string SubTabOf(StorePackageSectionModel section) => section.StoreSubTabId;

    /// <summary>The packages whose ids end as the list says.</summary>
    private static List<PackageModel> PickInOrder(IReadOnlyList<PackageModel> packages, IEnumerable<string> endings) =>
        [
            .. endings
                .Select(ending =>
                    packages.FirstOrDefault(package =>
                        package.PackageIdentifier.EndsWith(ending, StringComparison.Ordinal)
                    )
                )
                .OfType<PackageModel>(),
        ];

    /// <summary>
    /// The web store's card comes last. It has no packages, so it passes the small store's test
    /// that none of them costs coins.
    /// </summary>
    private List<StorePackageSectionModel> GetPremiums(bool withWebStore) =>
        [
            .. GetPackageSectionsForTab(StoreTabType.Premiums),
            .. withWebStore ? [WebStore] : Array.Empty<StorePackageSectionModel>(),
        ];

    private List<StorePackageSectionModel> GetBestOffers(List<StorePackageSectionModel> sections, bool withOfferwall)
    {
        // The offerwall counts toward the limit and stands last: a limit of 3 gives two sections
        // and the offerwall.
        var max = _offers.MaxBestOffersToShow;
        var best = OrderByOfferCode(sections).Take(withOfferwall ? max - 1 : max);
        return
        [
            .. (withOfferwall ? best.Append(Offerwall) : best).Select(static one => one with { IsBestOffer = true }),
        ];
    }

    /// <summary>Sections and packages of a tab in an order of an experiment's own; else they follow their ranks.</summary>
    private List<string> GetSubTabOrder(StoreTabType tab) =>
        tab == StoreTabType.Coins
        && _experiments.GetOptimization(ExvoOptimizations.StoreSubtabOrdering) is { } ordering
        && ordering.IsOn()
            ? ListOf(ordering, "tab_3_tab_sub_1")
            : [];

    /// <summary>Each offer has a section of its own.</summary>
    private string GetSectionId(PackageModel package) =>
        _offers.IsPackageAnOffer(package.PackageIdentifier)
            ? string.Create(
                CultureInfo.InvariantCulture,
                $"{package.StoreSubTab}00/{_offers.GetStoreIndexForOffer(package.PackageIdentifier):D2}"
            )
            : package.StoreSubTab ?? "";

    private StorePackageSectionModel ToSection(string id, PackageModel[] packages, List<string> order)
    {
        // The first package decides for the whole section, and GroupBy makes no empty groups, so
        // there is one. A subscription stays one even if it is an offer too.
        var type =
            packages[0].IsSubscription ? StorePackageSectionType.Subscription
            : _offers.IsPackageAnOffer(packages[0].PackageIdentifier)
            || AdsFreePackageManager.IsAdsFreePackage(packages[0].PackageIdentifier)
                ? StorePackageSectionType.Offer
            : StorePackageSectionType.Default;
        // If the order names at least one package here, the section holds only the named ones, in
        // that order. Otherwise it holds them all by StorePriority.
        var chosen = PickInOrder(packages, order);
        return new(id, type, chosen.Count > 0 ? chosen : [.. packages.OrderBy(static one => one.StorePriority)]);
    }

    /// <summary>First one of each code that the experiment names, then the others.</summary>
    private IEnumerable<StorePackageSectionModel> OrderByOfferCode(IEnumerable<StorePackageSectionModel> sections)
    {
        // A copy, from which named sections are taken while the rest keep their order. With the
        // codes "qstore" and "subscriptions", the sections subscription, offer, web store come out
        // as web store, subscription, offer.
        var left = sections.ToList();
        foreach (var code in ListOf(TabUpdates, "best_offers"))
        {
            if (left.Find(section => section.OfferCode == code) is not { } next)
                continue;
            left.Remove(next);
            yield return next;
        }
        foreach (var section in left)
            yield return section;
    }
}

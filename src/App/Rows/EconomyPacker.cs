using System.Globalization;
using System.Text.RegularExpressions;
using Brisko.Payments.IAP.Impl;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Makes of the rows of products and packages what the back end sells and what the game shows.</summary>
internal sealed partial class EconomyPacker(Action<PackProblem> report)
{
    private readonly Dictionary<string, (Product Product, Place Place)> _products = [];
    private readonly Dictionary<string, (Package Package, Place Place)> _packages = [];

    public ShippedEconomy Economy =>
        new(
            _products.ToDictionary(
                static item => item.Key,
                static item => new ShippedProduct(
                    new(item.Value.Product.Type),
                    item.Value.Product.Icon,
                    item.Value.Product.Source
                )
            ),
            [
                .. _packages.Values.Select(item => new ShippedPackage(
                    item.Package.Grant,
                    ToResponse(item.Package),
                    _boxes.TryGetValue(item.Package.Id, out var box) ? RollsOf(box.Box) : []
                )),
            ]
        );

    /// <summary>What the device's store sells.</summary>
    public IEnumerable<CatalogProduct> ForMoney =>
        from item in _packages.Values
        where item.Package.Dollars is not null
        select ToCatalogProduct(item.Package, item.Package.Dollars!);

    public IEnumerable<ProtoCoinProductDefinition> Definitions =>
        from item in _products.Values
        where item.Product.Icon is not null
        select new ProtoCoinProductDefinition
        {
            Id = item.Product.Id,
            NameLocKey = item.Product.Id,
            IconAddress = item.Product.Icon,
            RewardIconAddress = item.Product.RewardIcon,
            BundledContentIconAddress = item.Product.BundleIcon,
            InventoryHUDIconAddress = item.Product.BarIcon,
            Switch = item.Product.Switch,
        };

    public void Add(Product product, Place place)
    {
        if (product.Type == CoinProductType.Invalid)
            report(place.Say($"the product {product.Id} has no type"));
        if (!_products.TryAdd(product.Id, (product, place)))
            report(place.Say($"there is another product {product.Id}: {_products[product.Id].Place}"));
    }

    public void Add(Package package, Place place)
    {
        if (!_packages.TryAdd(package.Id, (package, place)))
            report(place.Say($"there is another package {package.Id}: {_packages[package.Id].Place}"));
    }

    public bool HasPackage(string id) => _packages.ContainsKey(id);

    /// <summary>Whatever would be sold without a name, a picture or a clear price.</summary>
    public void Check(Func<string, string, bool> hasText)
    {
        var sold = _packages
            .Values.Where(static item => item.Package.Dollars is not null)
            .SelectMany(static item => item.Package.Contents)
            .Select(static text => ReadLine(text).Product)
            .ToHashSet();
        foreach (var (product, place) in _products.Values)
        {
            if (product.Icon is null && !sold.Contains(product.Id))
                continue;
            // All stickers are explained by one text.
            string[] keys =
                product.Type == CoinProductType.Sticker ? [product.Id] : [product.Id, $"{product.Id}_description"];
            foreach (var key in keys)
                if (!hasText(LocMain.Package, key))
                    report(place.Say($"the product {product.Id} needs the text {key}"));
        }
        foreach (var (package, place) in _packages.Values)
        foreach (var problem in ProblemsOf(package, hasText))
            report(place.Say($"the package {package.Id} {problem}"));
        CheckBoxes();
    }

    private IEnumerable<string> ProblemsOf(Package package, Func<string, string, bool> hasText)
    {
        if (package.Contents.Length == 0)
            yield return "is empty";
        foreach (var text in package.Contents)
        {
            var (product, count) = ReadLine(text);
            if (!_products.ContainsKey(product))
                yield return $"holds {product}, which is no product";
            if (count < 1)
                yield return $"says {text}, but it should be as in tile_swap_plus*3";
        }
        if (package.Coins < 0 || (package.Dollars is { } dollars && !Price().IsMatch(dollars)))
            yield return "has no possible price";
        if (package is { Coins: > 0, Dollars: not null })
            yield return "has two prices";
        if (package is { Section: not null, Picture: null })
            yield return "is in the store without a picture";
        if (package.Section is { } section && !Section().IsMatch(section))
            yield return $"is in {section}, which is no section of the store";
        // Offers of several things have a name of their own; the others are called by what they hold.
        if (
            package.Contents.Length > 1
            && package.Section?.StartsWith("tab_2", StringComparison.Ordinal) is true
            && !hasText(LocMain.Package, package.Id)
        )
            yield return $"needs the text {package.Id}";
    }

    private PackageResponse ToResponse(Package package) =>
        new()
        {
            PackageIdentifier = package.Id,
            CoinCost = package.Coins > 0 ? package.Coins : null,
            MtxIdentifier = package.Dollars is null ? null : package.Id,
            UsdCost = package.Dollars,
            IsNew = package.IsNew,
            StoreTab = package.Section?[.."tab_0".Length],
            StoreSubTab = package.Section,
            StorePriority = package.Rank,
            ThumbnailImage = package.Picture,
            PackageProducts = [.. package.Contents.Select(ToLine)],
            ClientConfigs = package.Type == PackageType.None ? null : ConfigOf(package),
        };

    private static StickerSetConfig ConfigOf(Package package) =>
        new()
        {
            Type = new StringEnum<PackageType>(package.Type),
            Ordering = [.. package.Contents.Select(static text => ReadLine(text).Product)],
        };

    private static CatalogProduct ToCatalogProduct(Package package, string dollars) =>
        new()
        {
            ProductCode = package.Id,
            ProductId = package.Id,
            Name = package.Id,
            Type = "consumable",
            UsdAmount = decimal.TryParse(dollars, CultureInfo.InvariantCulture, out var price) ? price : 0,
            Adjustments = package
                .Contents.Select(ReadLine)
                .GroupBy(static line => line.Product)
                .ToDictionary(static lines => lines.Key, static lines => lines.Sum(static line => (long)line.Count)),
        };

    private PackageProductResponse ToLine(string text)
    {
        var (product, count) = ReadLine(text);
        return new PackageProductResponse
        {
            ProductIdentifier = product,
            ProductType = new StringEnum<CoinProductType>(
                _products.TryGetValue(product, out var item) ? item.Product.Type : default
            ),
            Quantity = count,
            RollPreview = _boxes.TryGetValue(product, out var box) ? PreviewOf(box.Box) : null,
        };
    }

    /// <returns>No count when it is no number.</returns>
    private static (string Product, int Count) ReadLine(string text)
    {
        if (text.Split('*') is not [var product, var count])
            return (text, 1);
        _ = int.TryParse(count, NumberStyles.None, CultureInfo.InvariantCulture, out var number);
        return (product, number);
    }

    [GeneratedRegex(@"^\d+\.\d\d$")]
    private static partial Regex Price();

    [GeneratedRegex("^tab_[123](_tab_sub_[0-9]+)?$")]
    private static partial Regex Section();
}

using Lexaloo.Common.Encryption;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>What is sold for coins, and what players may have for nothing.</summary>
internal sealed class Packages : IBackendFeature
{
    private Dictionary<string, ShippedPackage>? _shipped;

    public void Map(Routes routes)
    {
        routes.Hqx.Get("packages/index_v2", call => Reply.With(All(call).Select(one => one.Package)));
        routes.Hqx.Get("packages/active_identifiers", ShowActive);
        routes.Hqx.Get("packages/purchased", ShowPurchased);
        routes.Hqx.Post("packages/grant", Grant);
        routes.Hqx.Post("coin_transactions", Sell);
        routes.Hqx.Get("coin_products", ShowProducts);
    }

    public ShippedPackage? Find(Call call, string id) =>
        Shipped(call).TryGetValue(id, out var package)
            ? package
            : All(call).Find(one => one.Package.PackageIdentifier == id);

    public IEnumerable<PackageResponse> ForMoney(Call call) =>
        All(call)
            .Select(one => one.Package)
            .Where(package => package is { MtxIdentifier: not null, UsdCost: not null });

    /// <summary>What everybody has.</summary>
    public IEnumerable<string> ProductsFromStart(Call call) =>
        from one in Shipped(call).Values
        where one.Grant == PackageGrant.FromStart
        from line in one.Package.PackageProducts!
        select line.ProductIdentifier;

    /// <summary>The ids of those that the device's store knows by this name.</summary>
    public List<string> SoldAs(Call call, string product) =>
        [.. from package in ForMoney(call) where package.MtxIdentifier == product select package.PackageIdentifier];

    private List<ShippedPackage> All(Call call)
    {
        var shown = new PackagesShown([.. Shipped(call).Values]);
        call.Tell(shown);
        return shown.Packages;
    }

    private Dictionary<string, ShippedPackage> Shipped(Call call) =>
        _shipped ??= call.Options.Content.Economy.Packages.ToDictionary(one => one.Package.PackageIdentifier!);

    // Clients forget all others, also boxes and sets of stickers.
    private Reply ShowActive(Call call) =>
        Reply.With(
            new FetchActivePackageIdentifiersResponse
            {
                ActiveIdentifiers = [.. All(call).Select(one => one.Package.PackageIdentifier!)],
            }
        );

    private Reply ShowPurchased(Call call)
    {
        var asked = call.Question.QueryList("package_identifiers");
        var had = call
            .Data.All($"select distinct package from gifts where player = {call.Player.Value}", row => row.GetString(0))
            .ToHashSet();
        return Reply.With(
            All(call)
                .Where(one => one.Grant is PackageGrant.FromStart or PackageGrant.Once or PackageGrant.WhenAgreed)
                .Select(one => (Id: one.Package.PackageIdentifier!, one.Grant))
                .Where(one => asked.Length == 0 || asked.Contains(one.Id))
                .ToDictionary(
                    one => one.Id,
                    one => one.Grant == PackageGrant.FromStart || had.Contains(one.Id) ? "true" : ""
                )
        );
    }

    private Reply Grant(Call call)
    {
        if (ReadPayload(call) is not { } wish)
            return Reply.Refuse(400);
        var id = wish.TextAt("package_id") ?? "";
        if (Find(call, id) is not { Grant: not PackageGrant.Never } found)
            return Reply.Refuse(404);
        var last = LastTime(call, id);
        var mayHave = found.Grant switch
        {
            PackageGrant.Once => last == null,
            PackageGrant.Daily => last == null || last < GameDay.Of(call.Now),
            PackageGrant.WhenAgreed => IsAgreed(call, id),
            _ => false,
        };
        if (!mayHave)
            return Reply.Refuse(422);
        var granted = call.Feature<Wallet>().Give(call, call.Player, id, $"grant {id} {last?.ToUnixTimeSeconds()}");
        return Reply.With(new GrantPackageResponse { RewardPackage = id, PackageProducts = [.. granted.Products] });
    }

    /// <returns>None for who never had it.</returns>
    public static DateTimeOffset? LastTime(Call call, string package) => LastTime(call, call.Player, package);

    /// <inheritdoc cref="LastTime(Call, string)"/>
    public static DateTimeOffset? LastTime(Call call, HqxId player, string package) =>
        call.Data.Number($"select max(time) from gifts where player = {player.Value} and package = {package}")
            is { } time
            ? DateTimeOffset.FromUnixTimeSeconds(time)
            : null;

    private static bool IsAgreed(Call call, string package)
    {
        var asked = new PackageAsked(package);
        call.Tell(asked);
        return asked.IsAgreed;
    }

    private Reply Sell(Call call)
    {
        if (ReadPayload(call) is not { } order)
            return Reply.Refuse(400);
        var id = order.TextAt("package_identifier") ?? "";
        // Some are sold only to who can use them.
        if (All(call).Find(one => one.Package.PackageIdentifier == id)?.Package is not { CoinCost: { } price } package)
            return Reply.Refuse(404);
        if (!Holds(package, order["package_products"]))
            return Reply.Refuse(422);
        var wallet = call.Feature<Wallet>();
        var purchase = Wallet.SourceOf(call, "purchase");
        if (!wallet.Take(call, call.Player, Wallet.Coins, price, purchase))
            return Reply.Refuse(422);
        var granted = wallet.Give(call, call.Player, id, purchase);
        // How many coins are left only the inventory says: it is numbered, and this answer may come late.
        var answer = new PurchasePackageResponse
        {
            PackageIdentifier = id,
            CoinAdjustment = -price,
            Quantity = 1,
            Purchased = [.. granted.Products.SelectMany(Pieces)],
        };
        call.Tell(new PackageSold(package, answer));
        return Reply.With(answer);
    }

    /// <summary>Whether a client knows what it buys.</summary>
    internal static bool Holds(PackageResponse package, JToken? lines) =>
        lines is JArray known
        && known
            .Select(line => (Product: line.TextAt("product_identifier"), Count: line.TextAt("quantity")))
            .SequenceEqual(
                package.PackageProducts!.Select(line => (line.ProductIdentifier, (string?)$"{line.Quantity}"))
            );

    internal static IEnumerable<string> Pieces(PackageProductResponse line) =>
        Enumerable.Repeat(line.ProductIdentifier!, Wallet.IsCountedInSeconds(line) ? 1 : line.Quantity);

    private static Reply ShowProducts(Call call)
    {
        var types = call.Question.QueryList("product_types");
        var answer = new ProtoCoinProductResponse();
        answer.CoinProducts.AddRange(
            from product in call.Options.Content.Economy.Products
            where types.Contains(product.Value.Type.BackingValue)
            select new ProtoCoinProductItem
            {
                ProductIdentifier = product.Key,
                ProductType = product.Value.Type.BackingValue,
                ClientConfigs = product.Value.Source is { } source
                    ? new ProtoCoinProductConfigData { FeatureSource = source }
                    : null,
            }
        );
        call.Tell(new ProductsShown(answer.CoinProducts));
        return Reply.With(answer);
    }

    private static JObject? ReadPayload(Call call) =>
        call.Question.ReadObject().TextAt("data") is { } data
            ? CryptoUtils.DecryptPayload(data, Players.GameType, call.Now.UtcDateTime, Repeats.DaysKept)
            : null;
}

using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Sells for the clubs' coins what the league of the player's club has opened. Its rows alone say what that costs.</summary>
internal sealed class ClubStore : IBackendFeature
{
    private const string Currency = "clubs_coin";

    public void Map(Routes routes) => routes.Hqx.Post("coin_products/purchase", Sell);

    public static GuildsStoreScreenItemsConfigResponse Describe(Call call)
    {
        var offers = new GuildsStoreScreenItemsConfigResponse();
        foreach (var offer in call.Options.Content.Rows<ClubOffer>())
        {
            var package = call.Feature<Packages>().Find(call, offer.Package)!.Package;
            var line = package.PackageProducts![0];
            offers.Add(
                offer.Id,
                new()
                {
                    ProductIdentifier = line.ProductIdentifier,
                    CurrencyProductIdentifier = Currency,
                    Quantity = line.Quantity,
                    Cost = offer.Price,
                    Thumbnail = line.RollPreview is null ? null : package.ThumbnailImage,
                    RollDefinition = line.RollPreview is { } preview ? new() { RollPreview = preview } : null,
                }
            );
        }
        return offers;
    }

    private static Reply Sell(Call call)
    {
        var id = call.Question.Read<PurchaseCoinProductRequest>().ItemIdentifier;
        if (call.Options.Content.Rows<ClubOffer>().FirstOrDefault(offer => offer.Id == id) is not { } offer)
            return Reply.Refuse(404);
        if (!IsOpen(call, offer.League))
            return Reply.Refuse(422, "The club doesn't play in that league.");
        var wallet = call.Feature<Wallet>();
        var package = call.Feature<Packages>().Find(call, offer.Package)!.Package;
        var line = package.PackageProducts![0];
        // Nobody needs a second one.
        if (line.ProductType == CoinProductType.ProfileFrame && wallet.Has(call, call.Player, line.ProductIdentifier!))
            return Reply.Refuse(422, "The player has it.");
        if (
            line.ProductType == CoinProductType.Tileset
            && call.Feature<TileStyles>().Has(call, call.Player, line.ProductIdentifier!)
        )
            return Reply.Refuse(422, "The player has it.");
        var purchase = Wallet.SourceOf(call, "club purchase");
        if (!wallet.Take(call, call.Player, Currency, offer.Price, purchase))
            return Reply.Refuse(422, "The player has too few coins of the clubs.");
        var granted = wallet.Give(call, call.Player, offer.Package, purchase);
        return Reply.With(
            new PurchaseCoinProductResponse
            {
                ProductIdentifier = line.ProductIdentifier,
                ProductType = line.ProductType,
                Quantity = line.Quantity,
                CurrencyProductIdentifier = Currency,
                CurrencyBalance = wallet.Count(call, call.Player, Currency),
                Thumbnail = line.RollPreview is null ? null : package.ThumbnailImage,
                PackageProduct = [.. granted.Products],
            }
        );
    }

    /// <summary>Goods of lower leagues stay.</summary>
    private static bool IsOpen(Call call, string league)
    {
        if (Clubs.FindOf(call, call.Player) is not { } club || Leagues.Find(call, club.Id) is not { } standing)
            return false;
        var tiers = Leagues.Tiers(call).Select(static tier => tier.Id).ToList();
        var first = tiers.FindIndex(tier => tier.Split('-')[1] == league);
        return first >= 0 && first <= tiers.IndexOf(standing.Tier);
    }
}

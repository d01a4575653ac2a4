using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// What becomes of the tokens that are left of a complete collection. For 30 days after its end all of them can become one
/// prize; then they are gone.
/// </summary>
internal sealed class CollectionExchange : IBackendFeature
{
    private const string File = "collections/exchange.json";

    private ExcessTokenRewardsConfigModel? _prices;

    public void Map(Routes routes)
    {
        routes.Hqx.Post("collections/convert_tokens", Exchange);
        routes.Hqx.Post("users/expire_collection_tokens", GiveUp);
        routes.On<ExperimentShown>(
            static (call, news) =>
            {
                if (news.Experiment == "lxo3_collections")
                    news.Variables["excess_tokens_rewards_config_url"] = $"{call.Address}content/{File}";
            }
        );
    }

    public static void DropOldTokens(Call call)
    {
        var tokens = call.Data.All(
            $"""
            select product, count from inventory
            where player = {call.Player.Value} and count > 0 and product like {CollectionRun.AnyToken + "%"}
            """,
            static row => (Product: row.GetString(0), Count: row.GetInt32(1))
        );
        foreach (var (product, count) in tokens)
            if (CollectionRun.OfToken(product) is { } run && InTime.LastArrival(run.LastExchange) <= call.Now)
                call.Feature<Wallet>().Take(call, call.Player, product, count, $"collection {run.Id} over");
    }

    private Reply Exchange(Call call)
    {
        var wish = call.Question.Read<CollectionsExchangeTokensRequest>();
        if (FindEnded(call, wish.CollectionId) is not { } run || !Collections.IsComplete(call, run))
            return Collections.Refuse("The tokens of this collection can't be exchanged.");
        if (wish.Conversions is not [{ } conversion])
            return Collections.Refuse("All tokens become one prize.");
        var wallet = call.Feature<Wallet>();
        var tokens = wallet.Count(call, call.Player, run.Token);
        if (tokens == 0)
            return Collections.Refuse("The player has no tokens.");
        if (FindPrize(call, conversion.Type, tokens) is not { Quantity: > 0 } prize)
            return Collections.Refuse("There is no such prize.");
        var source = $"collection {run.Id} exchange";
        wallet.Take(call, call.Player, run.Token, tokens, source);
        var granted = wallet.Give(
            call,
            call.Player,
            new PackageResponse { PackageIdentifier = "", PackageProducts = [prize] },
            source
        );
        return Reply.With(
            new LeaderboardRewardResponse
            {
                CoinProducts =
                [
                    .. granted.Products.Select(static line => new LeaderboardPackageProduct
                    {
                        ProductIdentifier = line.ProductIdentifier,
                        ProductType = line.ProductType,
                        Quantity = line.Quantity,
                    }),
                ],
            }
        );
    }

    private static Reply GiveUp(Call call)
    {
        if (FindEnded(call, call.Question.ReadObject().TextAt("collection_id")) is not { } run)
            return Collections.Refuse("The collection isn't over.");
        var wallet = call.Feature<Wallet>();
        if (wallet.Count(call, call.Player, run.Token) is > 0 and var tokens)
            wallet.Take(call, call.Player, run.Token, tokens, $"collection {run.Id} given up");
        return Reply.Done;
    }

    /// <returns>None also for one whose tokens are worth nothing any more.</returns>
    private static CollectionRun? FindEnded(Call call, string? id) =>
        int.TryParse(id, out var number)
        && new CollectionRun(number) is var run
        && run.Id == CollectionRun.Of(call.Now).Id - 1
        && Collections.HadTokensBefore(call, run, run.LastExchange)
            ? run
            : null;

    private PackageProductResponse? FindPrize(Call call, CollectionExcessTokensRewardType type, int tokens)
    {
        if (_prices is null)
        {
            using var file = call.Options.Content.Open(File);
            _prices = file is null ? new() : BackendJson.Read<ExcessTokenRewardsConfigModel>(file) ?? new();
        }
        if (ExcessTokenRewardsConfigModel.SelectRewardThreshold(_prices.ListOf(type) ?? [], tokens) is not { } step)
            return null;
        var (product, kind) = type switch
        {
            CollectionExcessTokensRewardType.Hindsight => ("hindsight_product", CoinProductType.Consumable),
            CollectionExcessTokensRewardType.Wordfinder => ("word_finder_product", CoinProductType.Consumable),
            CollectionExcessTokensRewardType.Paint => (
                call.Feature<TileStyles>().ClosestToEnd(call, call.Player),
                CoinProductType.Tileset
            ),
            _ => (Wallet.Coins, CoinProductType.Coin),
        };
        return product is null
            ? null
            : new()
            {
                ProductIdentifier = product,
                ProductType = new(kind),
                Quantity = step.Quantity,
            };
    }
}

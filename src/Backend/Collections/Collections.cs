using System.Text;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Things that one pays with tokens, piece by piece, and a final one for whoever has all. There is always a collection; they
/// take turns. What the player owns is unlocked, wherever he has it from.
/// </summary>
internal sealed class Collections : IBackendFeature
{
    private readonly Dictionary<string, BackendTexts> _texts = [];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("collection_ids", ShowIds);
        routes.Hqx.Get("users/collections", Show);
        routes.Hqx.Post("collections/unlock_item", Unlock, changes: HubletChangedElsewhereResponse.Collections);
        routes.On<ProductsShown>(ShowTokens);
        routes.On<ProductGiven>(
            static (call, news) =>
            {
                if (news.Line.ProductIdentifier == CollectionRun.AnyToken)
                    news.Instead = [TokensOf(CollectionRun.Of(call.Now), news.Line.Quantity)];
            }
        );
    }

    /// <summary>In their order; the final piece has no price.</summary>
    public static IReadOnlyList<CollectionItem> ItemsOf(Call call, CollectionRun run)
    {
        var collections = call
            .Options.Content.Rows<CollectionItem>()
            .GroupBy(static item => item.Collection)
            .Select(static items => items.ToList())
            .ToList();
        return collections.Count == 0 ? [] : collections[run.Id % collections.Count];
    }

    /// <summary>The player has the final piece, and nothing to spend tokens on any more.</summary>
    public static bool IsComplete(Call call, CollectionRun run) =>
        ItemsOf(call, run) is { Count: > 0 } items && items.All(item => OwnedSince(call, item) > 0);

    private static long OwnedSince(Call call, CollectionItem item) =>
        Math.Max(
            call.Feature<Wallet>().OwnedSince(call, call.Player, item.Product),
            TileStyles.FinishedAt(call, call.Player, item.Product)
        );

    private static PackageProductResponse TokensOf(CollectionRun run, int count) =>
        new()
        {
            ProductIdentifier = run.Token,
            ProductType = new(CoinProductType.Durable),
            Quantity = count,
        };

    /// <summary>The one before stays as long as its tokens can be exchanged, for whoever ever had any.</summary>
    private static IEnumerable<CollectionRun> RunsOf(Call call)
    {
        var current = CollectionRun.Of(call.Now);
        if (ItemsOf(call, current).Count == 0)
            yield break;
        yield return current;
        var previous = current.Previous;
        var hadTokens = call.Data.Number(
            $"select 1 from inventory where player = {call.Player.Value} and product = {previous.Token}"
        );
        if (call.Now < previous.LastExchange && hadTokens != null)
            yield return previous;
    }

    private static Reply ShowIds(Call call)
    {
        CollectionExchange.DropOldTokens(call);
        var current = CollectionRun.Of(call.Now);
        var lastChange = call.Now < current.Previous.LastExchange ? current.Start : current.Previous.LastExchange;
        var known = call.Question.QueryNumber("collections_since") ?? 0;
        // A time to come is that of a clock which has been put back since.
        var isKnown = known >= lastChange.ToUnixTimeSeconds() && known <= call.Unix;
        return Reply.With(
            new CollectionsFetchIdsResponse
            {
                CollectionIds = isKnown ? [] : [.. RunsOf(call).Select(static run => run.Id)],
            }
        );
    }

    private Reply Show(Call call)
    {
        var asked = call.Question.QueryList("collection_ids");
        return Reply.With(
            RunsOf(call)
                .Where(run => asked.Contains($"{run.Id}"))
                .ToDictionary(static run => $"{run.Id}", run => Describe(call, run))
        );
    }

    private CollectionsFetchDataResponse Describe(Call call, CollectionRun run)
    {
        var items = ItemsOf(call, run);
        var theme = ThemeOf(items);
        var config = new CollectionClientConfig
        {
            ThemeKey = theme,
            HideExpired = true,
            Localizations = [],
        };
        foreach (var language in LocUtils.Languages)
            config.Localizations.Add(language, new(TextOf(call, theme, language, "collection_name")));
        return new()
        {
            ClientConfigs = Encoding.UTF8.GetString(BackendJson.Write(config)),
            StartedAt = run.Start.ToUnixTimeSeconds(),
            ExpiryAt = run.End.ToUnixTimeSeconds(),
            CollectionCoins = new() { [run.Token] = new() { ProductType = CoinProductType.Durable } },
            Items = items.Where(static item => item.Cost > 0).ToDictionary(static item => item.Product, ToResponse),
            Capstone = items.Where(static item => item.Cost == 0).ToDictionary(static item => item.Product, ToResponse),
        };

        CollectionItemCoinProductResponse ToResponse(CollectionItem item)
        {
            var since = OwnedSince(call, item);
            return new()
            {
                ProductType = call.Options.Content.Economy.Products[item.Product].Type.Value,
                Unlocked = since > 0,
                OwnedSince = since,
                Cost = item.Cost > 0 ? new() { [run.Token] = item.Cost } : null,
            };
        }
    }

    /// <summary>A client takes a collection only if it knows the token, so those of the next one come early.</summary>
    private void ShowTokens(Call call, ProductsShown shown)
    {
        var current = CollectionRun.Of(call.Now);
        if (ItemsOf(call, current).Count == 0)
            return;
        for (var id = current.Id - 1; id <= current.Id + 1; id++)
            shown.Products.Add(Describe(new(id), new CollectionRun(id).Token));
        // Prizes that wait name none in particular.
        shown.Products.Add(Describe(current, CollectionRun.AnyToken));

        ProtoCoinProductItem Describe(CollectionRun run, string product)
        {
            var theme = ThemeOf(ItemsOf(call, run));
            var config = new ProtoCoinProductConfigData { ImageUrl = $"{theme}/icon_collection_coin" };
            foreach (var language in LocUtils.Languages)
                config.NameLocalizations.Add(
                    language.GetEnumStringValue(),
                    TextOf(call, theme, language, "collection_tokens")
                );
            return new()
            {
                ProductIdentifier = product,
                ProductType = CoinProductType.Durable.GetEnumStringValue(),
                ClientConfigs = config,
            };
        }
    }

    private static Reply Unlock(Call call)
    {
        var wish = call.Question.ReadObject();
        var current = CollectionRun.Of(call.Now);
        var run = wish.TextAt("collection_id") == $"{current.Previous.Id}" ? current.Previous : current;
        if (wish.TextAt("collection_id") != $"{run.Id}" || !HadTokensBefore(call, run, run.End))
            return Refuse("The collection doesn't run.");
        var items = ItemsOf(call, run);
        if (items.FirstOrDefault(item => item.Product == wish.TextAt("item_id")) is not { Cost: > 0 } wanted)
            return Refuse("Nobody sells that.");
        var wallet = call.Feature<Wallet>();
        var unlocked = new List<string> { wanted.Product };
        // Two devices may want the same; it costs once.
        if (OwnedSince(call, wanted) == 0)
        {
            var source = $"collection {run.Id} {wanted.Product}";
            if (!wallet.Take(call, call.Player, run.Token, wanted.Cost, source))
                return Refuse("The player has too few tokens.");
            wallet.Give(call, call.Player, wanted.Product, source);
        }
        var missing = items.Where(item => OwnedSince(call, item) == 0).ToList();
        if (missing.TrueForAll(static item => item.Cost == 0))
            foreach (var final in items.Where(static item => item.Cost == 0))
            {
                if (missing.Contains(final))
                    wallet.Give(call, call.Player, final.Product, $"collection {run.Id} complete");
                unlocked.Add(final.Product);
            }
        return Reply.With(
            new CollectionsUnlockItemResponse
            {
                CollectionId = $"{run.Id}",
                CollectionCoinBalance = new() { [run.Token] = wallet.Count(call, call.Player, run.Token) },
                ItemsUnlocked = unlocked,
            }
        );
    }

    /// <summary>Whoever had them in time may have used them then, without a connection.</summary>
    internal static bool HadTokensBefore(Call call, CollectionRun run, DateTimeOffset end) =>
        InTime.Counts(
            call,
            call.Feature<Wallet>().OwnedSince(call, call.Player, run.Token) is > 0 and var since ? since : null,
            end
        );

    internal static Reply Refuse(string reason) => Reply.Refuse(422, new { error = reason });

    private static string ThemeOf(IReadOnlyList<CollectionItem> items) => $"collection_{items[0].Collection}";

    private string TextOf(Call call, string theme, LocaleCode language, string key)
    {
        if (!_texts.TryGetValue(theme, out var texts))
            _texts.Add(theme, texts = new BackendTexts(call.Options.Content.Open, theme));
        return texts.Find(language.GetEnumStringValue(), key);
    }
}

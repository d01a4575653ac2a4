/*
 * Records packages that come from the web store or the offers and puts them into the player's
 * wallet. Sell and the route offers/done both end in Grant, which writes a row and then gives the
 * package. Show and ShowHistory read those rows back, so that the game can learn of grants it
 * didn't make itself. The state of a subscription comes from its door and not from the table.
 */
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Client.Gallery;

/// <summary>What the back end hears of purchases and coins from elsewhere.</summary>
internal sealed class OutsideStores(Outside outside) : IBackendFeature
{
    /// <summary>
    /// Marks the rows of the web store. Grant writes it and the history looks for it, so a new
    /// value would hide older rows.
    /// </summary>
    private const string WebStore = "BRISKO_STORE";
    private const string CoinsOfOffer = "season_coins_20";
    /// <summary>
    /// Told to the game as the size of the last grant. It isn't worked out from the package in
    /// CoinsOfOffer, so the two have to be changed together.
    /// </summary>
    private const int CoinsInOffer = 20;

    /// <summary>The store's card has words of its own in English.</summary>
    private const string Card = """
        {"DEFAULT": {"en": {"title": "Our other store", "url": "https://store.lexaloo.test/news"}}}
        """;

    /// <summary>
    /// Rows go with their player when that one is deleted. The time is the call's Unix time.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table outside_grants (
                    id integer primary key,
                    player integer not null references players on delete cascade,
                    store text not null,
                    package text not null,
                    time integer not null
                )
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<PlayerDataShown>((call, shown) => Show(call, shown.Data));
        // Parsed anew for each answer, so no two answers share one object.
        routes.On<SettingsShown>((_, shown) => shown.Document["QStoreContentConfig"] = JObject.Parse(Card));
        routes.Hqx.Get("qstore_transaction_history", ShowHistory);
        routes.Hqx.Post("offers/done", call =>
        {
            Grant(call, call.Player, "offers", CoinsOfOffer);
            return Reply.With(new EmptyResponse());
        });
    }

    /// <summary>The player buys a package in the browser.</summary>
    public static void Sell(Call call, HqxId player, string package) => Grant(call, player, WebStore, package);

    private static void Grant(Call call, HqxId player, string store, string package)
    {
        // The row comes first because its number becomes part of the source: row 7 gives "outside
        // 7". Two purchases of the same package thus have different sources.
        var id = call.Data.Insert(
            $"insert into outside_grants (player, store, package, time) values ({player.Value}, {store}, {package}, {call.Unix})"
        );
        call.Feature<Wallet>().Give(call, player, package, $"outside {id}");
    }

    private void Show(Call call, UserDataResponse data)
    {
        data.LastQStoreGrantTime = LastGrant(call, WebStore);
        data.LastTapjoyGrantTime = LastGrant(call, "offers");
        // Set even if there was no grant yet; LastTapjoyGrantTime is 0 in that case.
        data.LastTapjoyCoinGrant = CoinsInOffer;
        // Without the door the data keeps whatever subscription it came with.
        if (outside[Door.Subscription].Value)
            data.Subscription = new SubscriptionResponse
            {
                State = new(SubscriptionsState.Active),
                ExpiresAt = "2023-08-11T14:10:58Z",
            };
    }

    /// <summary>
    /// The maximum over no rows is null, which becomes 0 for a player without grants from this
    /// store.
    /// </summary>
    private static long LastGrant(Call call, string store) =>
        call.Data.Number($"select max(time) from outside_grants where player = {call.Player.Value} and store = {store}")
        ?? 0;

    private static Reply ShowHistory(Call call)
    {
        // Without a timestamp the whole history is sent. The query includes the given second
        // itself, so a grant made at exactly that time appears again.
        var since = call.Question.QueryNumber("last_retrieved_timestamp") ?? 0;
        return Reply.With(
            new TransactionHistoryResponse
            {
                TransactionHistory = call.Data.All(
                    $"select id, package, time from outside_grants where player = {call.Player.Value} and store = {WebStore} and time >= {since}",
                    row => new TransactionHistory
                    {
                        TransactionIdentifier = $"{row.GetInt64(0)}",
                        Store = WebStore,
                        TransactionDate = row.GetInt64(2),
                        Package = Describe(call, row.GetString(1)),
                    }
                ),
            }
        );
    }

    /// <summary>
    /// Products are looked up in the current economy and not in the row, so a package that is no
    /// longer there is listed without products.
    /// </summary>
    private static TransactionPackage Describe(Call call, string id) =>
        new()
        {
            PackageIdentifier = id,
            PackageProducts =
            [
                .. (
                    call.Options.Content.Economy.Packages.FirstOrDefault(package =>
                        package.Package.PackageIdentifier == id
                    )?.Package.PackageProducts
                    ?? []
                ).Select(static line => new TransactionProduct(line.ProductIdentifier, line.Quantity, null)),
            ],
        };
}

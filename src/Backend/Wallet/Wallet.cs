using System.Globalization;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>
/// What players own. Every change is a line in a ledger, and what somebody has is the sum of his lines. A source counts
/// once for each player, so whoever gives names the cause: "challenge 812 goal 2".
/// </summary>
public sealed partial class Wallet : IBackendFeature
{
    /// <summary>All products of the coins' kind are booked as this one.</summary>
    public const string Coins = "lxo2_store_iap_coin";

    private const string TimeFormat = "yyyy-MM-ddTHH:mm:sszzz";

    private (Call? Call, HashSet<HqxId> Players) _changed = (null, []);

    public IReadOnlyList<string> Schema =>
        [
            """
                create table ledger (
                    id integer primary key,
                    player integer not null references players on delete cascade,
                    product text not null,
                    count integer not null,
                    source text not null,
                    time integer not null
                );
                create index ledger_by_source on ledger (player, source);
                create table inventory (
                    player integer not null references players on delete cascade,
                    product text not null,
                    count integer not null check (count between 0 and 2147483647),
                    created integer not null,
                    expires integer,
                    primary key (player, product)
                ) without rowid;
                create table inventory_versions (
                    player integer primary key references players on delete cascade,
                    version integer not null
                );
                create table gifts (
                    player integer not null references players on delete cascade,
                    source text not null,
                    package text not null,
                    time integer not null,
                    outcome blob not null,
                    primary key (player, source)
                ) without rowid;
                create index gifts_by_package on gifts (player, package);
                create table claimables (
                    id integer primary key autoincrement,
                    player integer not null references players on delete cascade,
                    source text not null,
                    package text not null,
                    data blob not null,
                    is_claimed integer not null,
                    unique (player, source)
                );
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<GamesPolled>(
            (call, poll) =>
            {
                var inventory = Show(call);
                poll.User.Coins = inventory.Coins;
                poll.User.InventoryItems = inventory.InventoryItems;
                poll.User.ClaimableItems = inventory.ClaimableItems;
                poll.User.InventoryVersion = inventory.InventoryVersion;
                poll.User.ShouldShowCoinCap = Accounts.IsGuest(call, call.Player);
            }
        );
        routes.On<PlayerDataShown>(
            (call, shown) =>
            {
                shown.Data.InventoryItems = ItemsOf(call, call.Player);
                // If purses have a limit, it is theirs.
                shown.Data.ShouldShowCoinCap = Accounts.IsGuest(call, call.Player);
            }
        );
        routes.Status("Coins", call => call.Data.All(
                $"""
                select name, count from inventory join players on id = player
                where product = {Coins} order by count desc limit 20
                """,
                row => new StatusRow(row.GetString(0), row.GetInt32(1))
            ));
    }

    /// <summary>For the player who asks what he has.</summary>
    internal CurrentUserInventoryResponse Show(Call call)
    {
        call.Tell(new InventoryAsked());
        return Read(call, call.Player);
    }

    /// <summary>All that the player has, and what waits to be claimed.</summary>
    public CurrentUserInventoryResponse Read(Call call, HqxId player) =>
        new()
        {
            Coins = Count(call, player, Coins),
            InventoryItems = ItemsOf(call, player),
            ClaimableItems = ClaimablesOf(call, player),
            // Also before the first change, or nobody could tell that such an answer is out of date.
            InventoryVersion = call.Data.Number($"select version from inventory_versions where player = {player.Value}")
                ?? 0,
        };

    public int Count(Call call, HqxId player, string product) =>
        (int)(
            call.Data.Number($"select count from inventory where player = {player.Value} and product = {product}") ?? 0
        );

    /// <returns>In seconds of Unix time; 0 for what the player hasn't.</returns>
    public long OwnedSince(Call call, HqxId player, string product) =>
        call.Data.Number(
            $"select created from inventory where player = {player.Value} and product = {product} and count > 0"
        ) ?? 0;

    /// <returns>In seconds of Unix time; 0 for what the player never had.</returns>
    public long ExpiryOf(Call call, HqxId player, string product) =>
        call.Data.Number($"select expires from inventory where player = {player.Value} and product = {product}") ?? 0;

    public bool Has(Call call, HqxId player, string product) =>
        Count(call, player, product) > 0 || call.Feature<Packages>().ProductsFromStart(call).Contains(product);

    /// <summary>Gives everything that is in the package, whatever it costs. A repeat only tells what came out.</summary>
    /// <param name="earned">When, if that isn't now: a season may have ended since.</param>
    public Granted Give(Call call, HqxId player, string package, string source, DateTimeOffset? earned = null)
    {
        if (FindGift(call, player, source) is { } before)
            return before;
        var found = call.Feature<Packages>().Find(call, package)?.Package;
        if (found == null)
            throw new ArgumentException($"There is no package {package}.", nameof(package));
        return Give(call, player, found, source, earned);
    }

    /// <summary>Gives what is in a package that nobody else knows.</summary>
    internal Granted Give(
        Call call,
        HqxId player,
        PackageResponse package,
        string source,
        DateTimeOffset? earned = null
    )
    {
        if (FindGift(call, player, source) is { } before)
            return before;
        var granted = new Granted(
            package.PackageIdentifier!,
            [.. package.PackageProducts!.SelectMany(line => Give(call, player, line, source, earned))],
            package.ThumbnailImage
        );
        call.Data.Run(
            $"""
            insert into gifts values (
                {player.Value}, {source}, {granted.Package}, {call.Unix}, {BackendJson.Write(granted)}
            )
            """
        );
        Touch(call, player);
        return granted;
    }

    /// <summary>Adds to what the player has for a time.</summary>
    public void AddTime(Call call, HqxId player, string product, TimeSpan time, string source)
    {
        Put(
            call,
            player,
            new()
            {
                ProductIdentifier = product,
                ProductType = new(CoinProductType.StackingExpiry),
                Quantity = (int)time.TotalSeconds,
            },
            source
        );
        Touch(call, player);
    }

    public bool HasGiven(Call call, HqxId player, string source) => FindGift(call, player, source) != null;

    /// <returns>False, and nothing is taken, if the player has too few.</returns>
    public bool Take(Call call, HqxId player, string product, int count, string source)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(count);
        var taken = call.Data.Number(
            $"select id from ledger where player = {player.Value} and source = {source} and product = {product} and count < 0"
        );
        if (taken != null)
            return true;
        if (Count(call, player, product) < count)
            return false;
        Book(call, player, product, -count, source);
        return true;
    }

    /// <returns>What the player has paid in coins for this reason.</returns>
    internal int PriceOf(Call call, HqxId player, string source) =>
        (int)(
            call.Data.Number(
                $"select -sum(count) from ledger where player = {player.Value} and source = {source} and product = {Coins}"
            ) ?? 0
        );

    /// <summary>Gives back, once, what was taken in coins for something that didn't come about. It may have cost nothing.</summary>
    internal void GiveBack(Call call, HqxId player, string source)
    {
        if (PriceOf(call, player, source) is not (> 0 and var price))
            return;
        var coins = new PackageProductResponse
        {
            ProductIdentifier = Coins,
            ProductType = new(CoinProductType.Coin),
            Quantity = price,
        };
        Give(call, player, new PackageResponse { PackageIdentifier = "", PackageProducts = [coins] }, $"{source} back");
    }

    internal static bool IsHelper(Call call, string product) =>
        call.Options.Content.Economy.Products.TryGetValue(product, out var found)
        && found.Type == CoinProductType.Consumable;

    /// <param name="since">In seconds of Unix time.</param>
    /// <param name="only">None for any helper.</param>
    internal int CountUsedHelpers(Call call, HqxId player, long since, long until, string? only = null) =>
        call
            .Data.All(
                $"""
                select product from ledger
                where player = {player.Value} and count < 0 and time >= {since} and time < {until}
                """,
                row => row.GetString(0)
            )
            .Count(product => only is null ? IsHelper(call, product) : product == only);

    /// <summary>The source of what a client asks for. Its key counts once, even when the answer isn't kept any more.</summary>
    internal static string SourceOf(Call call, string what)
    {
        if (call.Question.Headers["Idempotency-Key"].ToString() is not { Length: > 0 } key)
            return $"{what} {Guid.NewGuid():N}";
        var source = $"{what} {key}";
        return
            call.Data.Number($"select 1 from ledger where player = {call.Player.Value} and source = {source}") is null
            ? source
            : throw new BadHttpRequestException("The key was used long ago.", StatusCodes.Status409Conflict);
    }

    internal static bool IsCountedInSeconds(PackageProductResponse line) =>
        line.ProductType.Value is CoinProductType.TimedPowerup or CoinProductType.StackingExpiry;

    /// <summary>Tells the player's clients how his inventory stands when the call ends.</summary>
    internal void Touch(Call call, HqxId player)
    {
        if (_changed.Call != call)
            _changed = (call, []);
        if (!_changed.Players.Add(player))
            return;
        call.Last(player, () =>
        {
            call.Data.Run(
                $"""
                insert into inventory_versions values ({player.Value}, 1)
                on conflict do update set version = version + 1
                """
            );
            call.Push([player], "hqx|inventory-updated", Read(call, player));
        });
    }

    private static Granted? FindGift(Call call, HqxId player, string source) =>
        call
            .Data.All($"select outcome from gifts where player = {player.Value} and source = {source}", row =>
                BackendJson.Read<Granted>((byte[])row[0])
            )
            .SingleOrDefault();

    /// <returns>What the player got for the line.</returns>
    private IEnumerable<PackageProductResponse> Give(
        Call call,
        HqxId player,
        PackageProductResponse line,
        string source,
        DateTimeOffset? earned
    )
    {
        var given = new ProductGiven(player, line, source, earned);
        call.Tell(given);
        if (given.Instead != null)
            return given.Instead.SelectMany(other => Give(call, player, other, source, earned));
        if (!given.IsKept)
            Put(call, player, line, source);
        return [line, .. given.Also];
    }

    private void Put(Call call, HqxId player, PackageProductResponse line, string source)
    {
        var product = line.ProductType == CoinProductType.Coin ? Coins : line.ProductIdentifier!;
        Book(call, player, product, line.Quantity, source);
        if (IsCountedInSeconds(line))
            call.Data.Run(
                $"""
                update inventory set expires = max({call.Unix}, ifnull(expires, 0)) + {line.Quantity}
                where player = {player.Value} and product = {product}
                """
            );
    }

    private void Book(Call call, HqxId player, string product, int count, string source)
    {
        var had = Count(call, player, product);
        // Whoever has two thousand million coins doesn't miss the next.
        count = (int)Math.Min((long)had + count, int.MaxValue) - had;
        if (count == 0)
            return;
        call.Data.Run($"insert into ledger values (null, {player.Value}, {product}, {count}, {source}, {call.Unix})");
        var known = call.Data.Run(
            $"update inventory set count = count + {count} where player = {player.Value} and product = {product}"
        );
        if (known == 0)
            call.Data.Run($"insert into inventory values ({player.Value}, {product}, {count}, {call.Unix}, null)");
        Touch(call, player);
        call.Tell(new InventoryChanged(player, product, count, source));
    }

    private static Dictionary<string, InventoryItemResponse> ItemsOf(Call call, HqxId player)
    {
        var items = call
            .Data.All(
                $"""
                select product, count, created, expires from inventory
                where player = {player.Value} and product <> {Coins} and count > 0
                """,
                row =>
                    (
                        Product: row.GetString(0),
                        Item: new InventoryItemResponse
                        {
                            // What runs out is counted in seconds.
                            Uses = row.IsDBNull(3) ? row.GetInt32(1) : 1,
                            CreatedAt = ToText(row.GetInt64(2)),
                            Expires = row.IsDBNull(3) ? null : ToText(row.GetInt64(3)),
                        }
                    )
            )
            .ToDictionary(found => found.Product, found => found.Item);
        // A client takes an empty inventory for one that it doesn't know.
        foreach (var (id, product) in call.Options.Content.Economy.Products)
            if (product.Type == CoinProductType.Consumable)
                items.TryAdd(id, new InventoryItemResponse());
        foreach (var id in call.Feature<Packages>().ProductsFromStart(call))
            items.TryAdd(id, new InventoryItemResponse { Uses = 1 });
        return items;
    }

    private static string ToText(long unix) =>
        DateTimeOffset.FromUnixTimeSeconds(unix).ToString(TimeFormat, CultureInfo.InvariantCulture);
}

using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// Every purchase for money, from the player's wish to the day when the store forgets it. What is in it and what it costs
/// is decided here, before anybody pays.
/// </summary>
internal sealed class Orders : IBackendFeature
{
    private const int LongestRequest = 200;
    private const int LongestAttributes = 4000;

    /// <summary>Of a player at once. The oldest make room.</summary>
    private const int MostWishes = 20;

    private static readonly TimeSpan LifeOfWishes = TimeSpan.FromDays(30);

    public IReadOnlyList<string> Schema =>
        [
            """
                create table orders (
                    player integer not null references players on delete cascade,
                    request text not null,
                    product text not null,
                    package text not null,
                    attributes text not null,
                    opened integer not null,
                    id text unique,
                    receipt text,
                    signature text,
                    token text,
                    answer blob,
                    is_finished integer not null default 0,
                    primary key (player, request)
                ) without rowid;
                create index orders_by_time on orders (opened);
                create table validated_packages (
                    player integer primary key references players on delete cascade,
                    package text not null
                );
                """,
        ];

    public void Map(Routes routes) => routes.Status("Purchases", call => call.Data.All(
                $"""
                select product, count(*) from orders where answer is not null group by product
                union all select 'paid, but not handed in', count(*) from orders where id is not null and answer is null
                """,
                row => new StatusRow(row.GetString(0), row.GetInt32(1))
            ));

    /// <summary>Notes which package the player is about to buy, for when the store calls several by one name.</summary>
    public void Expect(Call call, string package) =>
        call.Data.Run(
            $"""
            insert into validated_packages values ({call.Player.Value}, {package})
            on conflict do update set package = excluded.package
            """
        );

    /// <returns>False when nobody knows which package is meant, so that it can't be sold.</returns>
    public bool Open(Call call, string request, string product, string attributes)
    {
        if (request.Length > LongestRequest || attributes.Length > LongestAttributes)
            throw new BadHttpRequestException("The purchase has too long a text.");
        // With the plus sign they are found by their time, not among all that have no id.
        call.Data.Run(
            $"delete from orders where +id is null and opened < {(call.Now - LifeOfWishes).ToUnixTimeSeconds()}"
        );
        if (FindPackage(call, product) is not { } package || !call.Feature<Offers>().IsOn(call, package))
            return false;
        call.Data.Run(
            $"""
            insert into orders (player, request, product, package, attributes, opened)
            values ({call.Player.Value}, {request}, {product}, {package}, {attributes}, {call.Unix})
            on conflict do nothing
            """
        );
        call.Data.Run(
            $"""
            delete from orders where player = {call.Player.Value} and request in (
                select request from orders where player = {call.Player.Value} and +id is null and request <> {request}
                order by opened desc limit -1 offset {MostWishes - 1}
            )
            """
        );
        return true;
    }

    /// <summary>The player has paid.</summary>
    /// <returns>None for what was never opened.</returns>
    public Order? Buy(Call call, string request)
    {
        var id = $"GPA.{Secrets.New()[..20]}";
        var token = Secrets.New();
        call.Data.Run(
            $"""
            update orders set
                id = {id}, token = {token}, signature = {Secrets.New()},
                receipt = json_object(
                    'orderId', {id}, 'packageName', 'lexaloo', 'productId', product,
                    'purchaseTime', {call.Now.ToUnixTimeMilliseconds()}, 'purchaseToken', {token}
                )
            where player = {call.Player.Value} and request = {request} and id is null
            """
        );
        return FindByRequest(call, request);
    }

    public static string SourceOf(Order order) => $"order {order.Id}";

    /// <summary>Gives what was paid for, once.</summary>
    /// <param name="answer">What the client is told, now and whenever it asks again.</param>
    public byte[] Grant(Call call, Order order, object answer)
    {
        if (FindAnswer(call, order.Id) is { } before)
            return before;
        // The season that he has paid for may have ended before his receipt came.
        var earned = order.Paid < call.Now ? order.Paid : call.Now;
        call.Feature<Wallet>().Give(call, order.Player, order.Package, SourceOf(order), earned);
        var text = BackendJson.Write(answer);
        call.Data.Run($"update orders set answer = {text} where id = {order.Id}");
        call.Last(order.Player, () => call.Push([order.Player], "hqx|iap-granted", ShowGrant(call, order.Id)));
        return text;
    }

    /// <summary>The inventory as it is now, as the answer to a purchase that has been granted.</summary>
    public CurrentUserInventoryResponse ShowGrant(Call call, string id)
    {
        var inventory = call.Feature<Wallet>().Read(call, call.Player);
        inventory.TransactionIdentifier = id;
        return inventory;
    }

    /// <returns>None before the purchase has been granted, and for other players' purchases.</returns>
    public byte[]? FindAnswer(Call call, string id) =>
        call
            .Data.All(
                $"select answer from orders where id = {id} and player = {call.Player.Value} and answer is not null",
                row => (byte[])row[0]
            )
            .SingleOrDefault();

    /// <summary>The store forgets a purchase, but never one that the player has paid for and not got.</summary>
    public bool Finish(Call call, string token) =>
        call.Data.Run(
            $"""
            update orders set is_finished = 1
            where player = {call.Player.Value} and token = {token} and answer is not null
            """
        ) > 0;

    /// <returns>None unless the store has written exactly this to the player.</returns>
    public Order? FindPaid(Call call, string? id, string? receipt, string? signature) =>
        Read(
                call,
                $"""
                select * from orders
                where player = {call.Player.Value} and id = {id} and receipt = {receipt} and signature = {signature}
                """
            )
            .SingleOrDefault();

    public Order? FindByRequest(Call call, string request) =>
        Read(
                call,
                $"select * from orders where player = {call.Player.Value} and request = {request} and id is not null"
            )
            .SingleOrDefault();

    public bool HasBought(Call call, string package, DateTimeOffset since) =>
        call.Data.Number(
            $"""
            select 1 from orders where player = {call.Player.Value} and package = {package} and id is not null
            and opened >= {since.ToUnixTimeSeconds()}
            """
        )
            is not null;

    public List<Order> Unfinished(Call call) =>
        Read(
            call,
            $"""
            select * from orders where player = {call.Player.Value} and id is not null and not is_finished
            order by opened
            """
        );

    /// <summary>Whether the player has paid for it, and the store still waits to hear that he has it.</summary>
    public bool IsUnfinished(Call call, string product) => Unfinished(call).Exists(order => order.Product == product);

    /// <returns>None when several packages have the name, and the player hasn't said which.</returns>
    private static string? FindPackage(Call call, string product)
    {
        var sold = call.Feature<Packages>().SoldAs(call, product);
        if (sold.Count == 1)
            return sold[0];
        var expected = call.Data.Text($"select package from validated_packages where player = {call.Player.Value}");
        return sold.Find(package => package == expected);
    }

    private static List<Order> Read(Call call, FormattableString sql) =>
        call.Data.All(sql, row => new Order(
            new HqxId((long)row["player"]),
            Text(row, "request"),
            Text(row, "id"),
            Text(row, "product"),
            Text(row, "package"),
            Text(row, "attributes"),
            Text(row, "receipt"),
            Text(row, "signature"),
            Text(row, "token"),
            DateTimeOffset.FromUnixTimeMilliseconds((long)JObject.Parse(Text(row, "receipt"))["purchaseTime"]!)
        ));

    private static string Text(Row row, string column) => (string)row[column];
}

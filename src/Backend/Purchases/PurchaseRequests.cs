using System.Globalization;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// What the purchase kit asks. A receipt counts if it is word for word the store's, and sent by who has paid. What a client
/// says of contents and prices counts for nothing.
/// </summary>
internal sealed class PurchaseRequests : IBackendFeature
{
    private const string Catalog = "GOOGLE_PLAY.json";

    public void Map(Routes routes)
    {
        routes.Plain.Get($"catalog/{{app}}/{Catalog}", ShowCatalog, open: true);
        routes.Plain.Post("iap/v3/transactions/initialize", Open);
        routes.Plain.Post("iap/v3/transactions", Grant);
        routes.Plain.Post("iap/v3/products", ShowProducts);
        routes.Plain.Post("iap/v3/reclaim", Reclaim);
        // An empty answer speaks against nobody, and nobody pays less at first.
        routes.Plain.Post("iap/v3/screen", _ => Reply.Done);
        routes.Plain.Get("iap/v3/subscriptions/{sku}/getSubscriptionIntroPriceEligible", _ => Reply.Done);
        routes.Plain.Post("iap/v3/failed_transactions", _ => Reply.Done);
    }

    private static Reply ShowCatalog(Call call)
    {
        using var file = call.Options.Content.Open($"packed/IAP/{Catalog}");
        if (file == null)
            return Reply.Refuse(StatusCodes.Status404NotFound);
        using var content = new MemoryStream();
        file.CopyTo(content);
        return Reply.With(content.ToArray());
    }

    private static Reply Open(Call call)
    {
        var wish = call.Question.ReadObject();
        if (wish.TextAt("request_id") is not { } request || wish.TextAt("product_id") is not { } product)
            return Reply.Refuse(StatusCodes.Status400BadRequest);
        var attributes = wish["custom_attributes"]?.ToString(Formatting.None) ?? "";
        var orders = call.Feature<Orders>();
        // Whoever has paid for an offer that is over since hears from the store that it is his.
        var isSold = orders.Open(call, request, product, attributes) || orders.IsUnfinished(call, product);
        return Reply.With(
            new
            {
                screen_result = Verdict(true),
                auth_result = Verdict(isSold, "Nobody knows which package is meant."),
                location_result = Verdict(true),
                custom_attributes_result = Verdict(true),
            }
        );
    }

    private static Reply Grant(Call call)
    {
        var transaction = call.Question.ReadObject();
        var orders = call.Feature<Orders>();
        var isSimulated = transaction.TextAt("device.store") == "simulator";
        if (isSimulated && call.Options.TakesSimulatedPurchases)
        {
            if (IsDelayed(call, transaction))
                return new Reply(StatusCodes.Status202Accepted, null);
            return Simulate(call, transaction) is { } simulated ? Grant(call, orders, simulated) : Refuse();
        }
        return
            orders.FindPaid(
                call,
                transaction.TextAt("transaction_identifier"),
                transaction.TextAt("receipt_data"),
                transaction.TextAt("receipt_signature")
            )
                is { } order
            ? Grant(call, orders, order)
            : Refuse();

        static Reply Refuse() => Reply.Refuse(StatusCodes.Status428PreconditionRequired);
    }

    private static Reply Grant(Call call, Orders orders, Order order)
    {
        var package = call.Feature<Packages>().Find(call, order.Package)?.Package;
        var answer = new
        {
            product = new
            {
                product_code = order.Package,
                product_id = order.Product,
                usd_amount = package?.UsdCost,
            },
            transaction = new { transaction_identifier = order.Id, customAttributes = order.Attributes },
        };
        return Reply.With(orders.Grant(call, order, answer));
    }

    private static bool IsDelayed(Call call, JObject transaction) =>
        DateTimeOffset.TryParse(
            transaction.TextAt("delayed_until"),
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal,
            out var end
        )
        && end > call.Now;

    /// <summary>The simulated store remembers nothing, so that the client's word must do.</summary>
    private static Order? Simulate(Call call, JObject transaction)
    {
        var orders = call.Feature<Orders>();
        var request = transaction.TextAt("transaction_identifier") ?? "";
        return orders.Open(call, request, transaction.TextAt("product_id") ?? "", "")
            ? orders.Buy(call, request)
            : null;
    }

    /// <summary>The prices of the simulated store.</summary>
    private static Reply ShowProducts(Call call)
    {
        var asked = call.Question.ReadObject().TextsAt("product_ids").ToHashSet();
        return Reply.With(
            new
            {
                products = from package in call.Feature<Packages>().ForMoney(call)
                where asked.Contains(package.MtxIdentifier!)
                select new
                {
                    product_id = package.MtxIdentifier,
                    name = package.PackageIdentifier,
                    description = "",
                    display_price = $"${package.UsdCost}",
                    currency = "USD",
                    price_amount = package.UsdCost,
                },
            }
        );
    }

    private static Reply Reclaim(Call call)
    {
        var receipts = call.Question.ReadObject()["receipt_pairs"]?.Select(pair => pair.TextAt("receipt_data"));
        var known = receipts?.ToHashSet() ?? [];
        return Reply.With(
            new
            {
                products = from order in call.Feature<Orders>().Unfinished(call)
                where known.Contains(order.Receipt)
                select new
                {
                    product_id = order.Product,
                    type = "consumable",
                    transaction_id = order.Id,
                },
            }
        );
    }

    private static object Verdict(bool success, string error = "") => new { success, error = success ? "" : error };
}

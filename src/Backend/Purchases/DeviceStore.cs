using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>The store that belongs to the player's device. It sells for play money.</summary>
internal sealed class DeviceStore : IBackendFeature
{
    public void Map(Routes routes)
    {
        routes.Plain.Post("device_store/products", ShowProducts);
        routes.Plain.Get("device_store/purchases", ShowPurchases);
        routes.Plain.Post("device_store/purchases", Sell);
        routes.Plain.Post("device_store/purchases/finish", Finish);
    }

    private static Reply ShowProducts(Call call)
    {
        var asked = call.Question.ReadObject().TextsAt("product_ids").ToHashSet();
        var owned = call.Feature<Orders>().Unfinished(call).Select(order => order.Product).ToHashSet();
        return Reply.With(
            new
            {
                products = call.Feature<Packages>()
                    .ForMoney(call)
                    .Where(package => asked.Contains(package.MtxIdentifier!))
                    .DistinctBy(package => package.MtxIdentifier)
                    .Select(package => new
                    {
                        product_id = package.MtxIdentifier,
                        usd_amount = package.UsdCost,
                        is_owned = owned.Contains(package.MtxIdentifier!),
                    }),
            }
        );
    }

    /// <summary>All that the client hasn't finished: it may never have heard of them.</summary>
    private static Reply ShowPurchases(Call call) =>
        Reply.With(new { purchases = call.Feature<Orders>().Unfinished(call).Select(Show) });

    private static Reply Sell(Call call)
    {
        var wish = call.Question.ReadObject();
        if (wish.TextAt("request_id") is not { } request || wish.TextAt("product_id") is not { } product)
            return Reply.Refuse(StatusCodes.Status400BadRequest);
        var orders = call.Feature<Orders>();
        if (orders.FindByRequest(call, request) is { } before)
            return Reply.With(Show(before));
        if (orders.IsUnfinished(call, product))
            return Reply.Refuse(StatusCodes.Status409Conflict);
        // The purchase back end may not have heard of it, if its request was lost.
        return orders.Open(call, request, product, "") && orders.Buy(call, request) is { } order
            ? Reply.With(Show(order))
            : Reply.Refuse(StatusCodes.Status404NotFound);
    }

    private static Reply Finish(Call call) =>
        call.Feature<Orders>().Finish(call, call.Question.ReadObject().TextAt("token") ?? "")
            ? Reply.Done
            : Reply.Refuse(StatusCodes.Status404NotFound);

    private static object Show(Order order) =>
        new
        {
            request_id = order.Request,
            receipt = order.Receipt,
            signature = order.Signature,
        };
}

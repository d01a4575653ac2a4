using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// The store of this device. It lies in the back end and takes play money. What the player has confirmed is asked for until
/// the store has answered, under the same name, so that it's one purchase, also when the game ends meanwhile.
/// </summary>
/// <param name="preferences">Where it stands what he has confirmed.</param>
/// <param name="callbackIds">Where the answers go, in the order of <see cref="Answers"/>.</param>
/// <param name="send">Takes an answer as text.</param>
public sealed class GooglePlayBillingBridge(
    ServiceClientBase serviceClient,
    IPurchaseSheet sheet,
    PreferencesBase preferences,
    string callbackIds,
    Action<string> send
) : INativePlugin
{
    private const int UserCanceled = 1;
    private const int ItemUnavailable = 4;
    private const int Error = 6;
    private const int ItemAlreadyOwned = 7;

    private static readonly TimeSpan FirstPause = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(30);

    private readonly string[] _callbackIds = callbackIds.Split('|');
    private readonly HashSet<string> _underWay = [];

    /// <summary>As the game shows them, of what isn't on its way to the player.</summary>
    private readonly Dictionary<string, string> _prices = [];
    private bool _isDestroyed;

    private enum Answers
    {
        Initialization,
        Products,
        Purchase,
        Restore,
        Finish,
    }

    private Vrid Player => serviceClient.Session?.Vrid ?? default;

    /// <summary>Of the products that the player has confirmed and the store hasn't judged, by request.</summary>
    private string ConfirmedKey => $"device_store_confirmed_{Player}";

    public void Call(string method, params object?[] arguments)
    {
        switch (method)
        {
            case "startServiceConnection":
                Answer(Answers.Initialization, new() { ["status"] = true });
                break;
            case "getProductDetailsAsync":
                Run(TellProducts((string)arguments[0]!));
                break;
            case "getPurchases":
                Run(TellPurchases());
                break;
            case "reclaim":
                Run(TellReceipts());
                break;
            case "purchase":
                Run(Sell(ReadMap(arguments[0])));
                break;
            case "consumeAsync":
                Run(Finish(ReadMap(arguments[0])));
                break;
            case "destroy":
                _isDestroyed = true;
                break;
        }
    }

    private static void Run(Task task) => task.DoNotAwait(Log<GooglePlayBillingBridge>.Instance);

    private async Task TellProducts(string productIds)
    {
        var products = await FetchProducts(Json.Deserialize(productIds));
        foreach (var product in products ?? [])
            if (!CollectionsUtil.GetBool(product, "is_owned"))
                _prices[CollectionsUtil.GetString(product, "product_id", "")] = PriceOf(product);
        Answer(
            Answers.Products,
            new()
            {
                ["status"] = products != null,
                ["products"] = products?.Select(product => new Dictionary<string, object?>
                {
                    ["productId"] = product["product_id"],
                    // The game names what it sells.
                    ["title"] = product["product_id"],
                    ["description"] = "",
                    ["price"] = PriceOf(product),
                    ["price_currency_code"] = "USD",
                    ["price_amount_micros"] = AmountOf(product) * 1_000_000,
                }),
            }
        );
    }

    /// <returns>The purchases, all of which the game hears of again.</returns>
    private async Task<List<Dictionary<string, object?>>?> TellPurchases()
    {
        foreach (var (requestId, productId) in ReadMap(preferences.GetString(ConfirmedKey)))
            Run(Order(requestId, (string)productId!));
        var answer = await Insist("purchases", WebMethod.Get);
        if (answer is not { IsSuccessful: true })
            return null;
        var purchases = CollectionsUtil.GetListOrDefault<Dictionary<string, object?>>(
            answer.ResponseValue!,
            "purchases"
        );
        purchases.ForEach(TellPurchase);
        return purchases;
    }

    private async Task TellReceipts()
    {
        var purchases = await TellPurchases();
        Answer(
            Answers.Restore,
            new()
            {
                ["status"] = purchases != null,
                ["receipts"] = purchases?.ToDictionary(
                    purchase => CollectionsUtil.GetString(purchase, "signature", ""),
                    purchase => purchase["receipt"]
                ),
            }
        );
    }

    private async Task Sell(Dictionary<string, object?> wish)
    {
        var productId = CollectionsUtil.GetString(wish, "product_id", "");
        var requestId = CollectionsUtil.GetString(wish, "request_id", "");
        // Whoever buys the same again may not have the last one yet.
        if (!_prices.Remove(productId, out var price))
        {
            if (await FetchProducts(new[] { productId }) is not { } products)
            {
                TellFailure(requestId, Error);
                return;
            }
            if (products is not [var product])
            {
                TellFailure(requestId, ItemUnavailable);
                return;
            }
            if (CollectionsUtil.GetBool(product, "is_owned"))
            {
                TellFailure(requestId, ItemAlreadyOwned);
                return;
            }
            price = PriceOf(product);
        }
        var player = Player;
        if (!await sheet.Confirm(productId, price) || player != Player)
        {
            _prices[productId] = price;
            TellFailure(requestId, UserCanceled);
            return;
        }
        await Order(requestId, productId);
    }

    /// <summary>Buys what the player has confirmed.</summary>
    private async Task Order(string requestId, string productId)
    {
        if (!_underWay.Add(requestId))
            return;
        var key = ConfirmedKey;
        Keep(key, confirmed => confirmed[requestId] = productId);
        var wish = new Dictionary<string, object?> { ["product_id"] = productId, ["request_id"] = requestId };
        var answer = await Insist("purchases", WebMethod.Post, wish, requestId, whenDelayed: () =>
            Answer(Answers.Purchase, new() { ["no_transaction"] = true, ["request_id"] = requestId })
        );
        _underWay.Remove(requestId);
        // It goes on when the player is back.
        if (answer is null)
            return;
        Keep(key, confirmed => confirmed.Remove(requestId));
        if (answer.IsSuccessful)
            TellPurchase(answer.ResponseValue!);
        else
            TellFailure(
                requestId,
                answer.Response?.HtmlStatus switch
                {
                    HtmlStatus.Conflict => ItemAlreadyOwned,
                    HtmlStatus.NotFound => ItemUnavailable,
                    _ => Error,
                }
            );
    }

    private void Keep(string key, Action<Dictionary<string, object?>> change)
    {
        var confirmed = ReadMap(preferences.GetString(key));
        change(confirmed);
        preferences.SetString(key, Json.Serialize(confirmed));
        preferences.Save();
    }

    private async Task Finish(Dictionary<string, object?> wish)
    {
        var answer = await Insist("purchases/finish", WebMethod.Post, wish);
        Answer(
            Answers.Finish,
            new() { ["status"] = answer is { IsSuccessful: true }, ["token"] = wish.GetValueOrDefault("token") }
        );
    }

    /// <returns>None when the store can't be reached.</returns>
    private async Task<List<Dictionary<string, object?>>?> FetchProducts(object? productIds)
    {
        var answer = await Ask("products", WebMethod.Post, new() { ["product_ids"] = productIds });
        return answer.IsSuccessful
            ? CollectionsUtil.GetListOrDefault<Dictionary<string, object?>>(answer.ResponseValue!, "products")
            : null;
    }

    private void TellPurchase(Dictionary<string, object?> purchase) =>
        Answer(
            Answers.Purchase,
            new()
            {
                ["status"] = true,
                ["RESULT_CODE"] = -1,
                ["RESPONSE_CODE"] = 0,
                ["request_id"] = purchase["request_id"],
                ["INAPP_PURCHASE_DATA"] = purchase["receipt"],
                ["INAPP_DATA_SIGNATURE"] = purchase["signature"],
            }
        );

    private void TellFailure(string requestId, int code) =>
        Answer(
            Answers.Purchase,
            new()
            {
                ["status"] = false,
                ["RESULT_CODE"] = 0,
                ["RESPONSE_CODE"] = code,
                ["request_id"] = requestId,
            }
        );

    private void Answer(Answers callback, Dictionary<string, object?> data)
    {
        if (!_isDestroyed)
            send(
                Json.Serialize(
                    new Dictionary<string, object?> { ["callbackId"] = _callbackIds[(int)callback], ["data"] = data }
                )
            );
    }

    /// <summary>Asks until the store has said yes or no.</summary>
    /// <param name="key">By which the store knows a repeat.</param>
    /// <param name="whenDelayed">Called once, when the first try got no answer.</param>
    /// <returns>None when the player has gone meanwhile.</returns>
    private async Task<ServiceClientResult<Dictionary<string, object?>>?> Insist(
        string path,
        WebMethod method,
        Dictionary<string, object?>? body = null,
        string? key = null,
        Action? whenDelayed = null
    )
    {
        var player = Player;
        for (
            var pause = FirstPause;
            !_isDestroyed && player == Player;
            pause = 2 * pause < LongestPause ? 2 * pause : LongestPause
        )
        {
            var answer = await Ask(path, method, body, key);
            if (answer.IsSuccessful || answer.Response is { HtmlStatus: HtmlStatus.NotFound or HtmlStatus.Conflict })
                return answer;
            whenDelayed?.Invoke();
            whenDelayed = null;
            await TaskUtil.Delay(pause);
        }
        return null;
    }

    private Task<ServiceClientResult<Dictionary<string, object?>>> Ask(
        string path,
        WebMethod method,
        Dictionary<string, object?>? body = null,
        string? key = null
    ) =>
        serviceClient
            .RequestJson(
                $"device_store/{path}",
                method,
                body,
                headers: key == null ? null : new Dictionary<string, string> { ["Idempotency-Key"] = key }
            )
            .CallbackDisposeRequestOnSuccess();

    private static string PriceOf(Dictionary<string, object?> product) => DollarPrice.Write(AmountOf(product));

    private static decimal AmountOf(Dictionary<string, object?> product) =>
        CollectionsUtil.GetDecimal(product, "usd_amount", 0);

    private static Dictionary<string, object?> ReadMap(object? argument) =>
        Json.Deserialize(argument as string) as Dictionary<string, object?> ?? [];
}

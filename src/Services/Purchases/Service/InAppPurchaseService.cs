/*
 * Builds the requests to the purchase back end and turns the answers into results. Most calls go
 * through Post, which refuses to send without user authentication, then through Request, which
 * adds the common path and headers, and ToResult, which logs errors. CreateTransaction calls
 * Request itself, because it must tell the HTTP statuses apart. Receipts and failures share one
 * description of the transaction, and the request id in it ties them to the purchase that
 * InitializePurchase opened.
 */
using System.Globalization;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Payments.IAP.Impl;

/// <summary>
/// Asks the purchase back end, in the name of the player who is logged in. Nothing is tried again here, and nothing is
/// thrown.
/// </summary>
public sealed class InAppPurchaseService(
    ServiceClientBase serviceClient,
    InAppPurchaseSettings settings,
    DeviceInfoBase deviceInfo
)
{
    /// <summary>
    /// Reaches the back end in two places, the header of the requests and the description of the
    /// device, so both change together.
    /// </summary>
    public const string SdkVersion = "2024.2.0";

    private static readonly Dictionary<string, string> Headers = new() { ["IAP-User-Agent"] = $"IAP/{SdkVersion}" };

    /// <summary>
    /// Filled on first use and kept as long as the service. Request bodies share this one map, so a
    /// body must not change it, and later changes to the settings don't show in it.
    /// </summary>
    private Dictionary<string, object?>? _device;

    /// <summary>
    /// Amazon devices are reported as "android" here; which store is meant is told by the separate
    /// store entry.
    /// </summary>
    private Dictionary<string, object?> Device =>
        _device ??= new()
        {
            ["device_id"] = deviceInfo.DeviceUniqueIdentifier,
            ["os"] = deviceInfo.Platform == Platform.Amazon ? "android" : deviceInfo.Platform.ToString(),
            ["os_version"] = deviceInfo.OperatingSystem,
            ["form_factor"] = deviceInfo.FormFactor.ToString(),
            ["manufacturer"] = deviceInfo.Manufacturer.ToLowerInvariant(),
            ["model"] = deviceInfo.DeviceModel,
            ["game_version"] = settings.GameVersion,
            ["sdk_version"] = SdkVersion,
            ["store"] = settings.ActiveStoreName,
        };

    private int Client => deviceInfo.ClientId;

    /// <summary>
    /// Gives UTC in whole seconds, cutting fractions off: 14:30:15.9 in a zone two hours ahead of
    /// UTC ends in T12:30:15Z. A time of unspecified kind is taken as local, as ToUniversalTime
    /// does.
    /// </summary>
    public static string FormatDateTime(DateTime time) =>
        time.ToUniversalTime().ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);

    /// <summary>Opens a purchase: whether the player may buy this, and what the receipt will belong to.</summary>
    /// <param name="locale">For stores on the web, as the currency and the country.</param>
    public Task<InAppPurchaseServiceResult> InitializePurchase(
        PurchaseRequest request,
        string? locale = null,
        string? currency = null,
        string? country = null
    )
    {
        // The id and the date come from the request object, which sets them once when it is
        // created. Sending the same object again therefore repeats both, and the back end can
        // recognise the purchase.
        var body = new Dictionary<string, object?>
        {
            ["store"] = settings.ActiveStoreName,
            ["product_id"] = request.ProductId,
            ["request_id"] = request.RequestId,
            ["request_date"] = FormatDateTime(request.StartTime),
            ["custom_attributes"] = CustomAttributes.Write(
                new(request.RequestId, request.ReadOnlyMetadata, request.PurchasableItem)
            ),
            ["client_id"] = Client,
            ["vendors"] = null,
            ["language"] = null,
            ["token"] = null,
        };
        AddIfAny("locale", locale);
        AddIfAny("localized_currency", currency);
        AddIfAny("country_of_purchase", country);
        return Post("transactions/initialize", body, "No session is available to screen the user for risk.");

        // Leaves the key out altogether for null or empty text, unlike vendors, language and
        // token, which are sent as null.
        void AddIfAny(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value))
                body[key] = value;
        }
    }

    /// <summary>Asks whether the player may buy at all.</summary>
    public Task<InAppPurchaseServiceResult> ScreenUser(string storeName, double? usdAmount = null)
    {
        // The amount is optional, and its key is missing when none is given, as in the second
        // screen of the risk check.
        var body = new Dictionary<string, object?> { ["store"] = storeName };
        if (usdAmount != null)
            body["usd_amount"] = usdAmount;
        return Post("screen", body, "No session is available to request screen results.");
    }

    /// <summary>The prices of the simulated store.</summary>
    public async Task<InAppPurchaseServiceResult> FetchProducts(IEnumerable<string> productIds)
    {
        // Must come before Post, which looks at HasUserAuth only once and gives up if it is false.
        await serviceClient.WaitForReady();
        var body = new Dictionary<string, object?>
        {
            ["product_ids"] = productIds,
            ["locale"] = "en_US",
            ["currency"] = "USD",
            ["device"] = Device,
        };
        if (settings.GameSkuLabel.Length > 0)
            body["game_sku"] = settings.GameSku;
        return await Post("products", body, "No session is available to fetch products.");
    }

    /// <summary>Hands in a receipt. The player has what he paid for once the back end has taken it.</summary>
    public async Task<Result<ConfirmedTransaction, CreateTransactionError>> CreateTransaction(
        TransactionData transaction,
        PassthroughData? passthroughData
    )
    {
        // Checked before anything is sent, so that a missing login is told apart from a refused
        // receipt.
        if (!serviceClient.HasUserAuth)
            return Result<ConfirmedTransaction, CreateTransactionError>.Error(CreateTransactionError.NoUserAuth);
        var answer = await Request("transactions", WebMethod.Post, Describe(transaction, passthroughData));
        answer.PreventUncheckedError();
        if (answer.Response?.HtmlStatus != HtmlStatus.Ok)
        {
            // The values of the enum are statuses, so a known one is cast directly: 202 becomes
            // Pending and 428 InvalidTransaction. Without a response the status is 0, which isn't
            // defined and becomes NetworkFailure, as does an unlisted status such as 503. A new
            // member of the enum thus changes what callers are told.
            var error = (CreateTransactionError)(answer.Response?.Status ?? 0);
            return Result<ConfirmedTransaction, CreateTransactionError>.Error(
                Enum.IsDefined(error) ? error : CreateTransactionError.NetworkFailure
            );
        }
        // A text that was cut on its way says nothing of the receipt.
        if (answer.ResponseValue is not { } response)
            return Result<ConfirmedTransaction, CreateTransactionError>.Error(CreateTransactionError.NetworkFailure);
        var confirmed = CollectionsUtil.GetDictionaryOrDefault(response, "transaction");
        // The id is the one in the back end's answer, not the one handed in. An answer without it
        // counts as InvalidTransaction, while an answer without a readable request still succeeds,
        // with a null Request.
        return CollectionsUtil.GetString(confirmed, "transaction_identifier") is { } id
            ? Result<ConfirmedTransaction, CreateTransactionError>.Success(
                new(
                    id,
                    CustomAttributes.Read(
                        CollectionsUtil.GetString(confirmed, "customAttributes"),
                        CollectionsUtil.GetDictionaryOrDefault(response, "product")
                    )
                )
            )
            : Result<ConfirmedTransaction, CreateTransactionError>.Error(CreateTransactionError.InvalidTransaction);
    }

    /// <summary>Tells the back end that nothing became of a purchase.</summary>
    public Task<InAppPurchaseServiceResult> FailedTransaction(
        TransactionData transaction,
        PassthroughData? passthroughData
    ) =>
        Post(
            "failed_transactions",
            Describe(transaction, passthroughData),
            "No session is available to fail the transaction."
        );

    /// <summary>Hands in the receipts of earlier purchases: one text, or pairs of receipt and signature.</summary>
    public async Task<RestorePurchasesResult> Reclaim(
        string? receipts,
        IReadOnlyList<Dictionary<string, object?>>? receiptPairs
    )
    {
        var body = new Dictionary<string, object?>
        {
            ["gameSku"] = settings.GameSku,
            ["device"] = Device,
            ["clientId"] = Client,
            ["store"] = settings.ActiveStoreName,
        };
        // Each form of receipts is sent only if it is given, so the body names just the form that
        // the store uses.
        if (receipts != null)
            body["receipts"] = receipts;
        if (receiptPairs != null)
            body["receipt_pairs"] = receiptPairs;
        var answer = await Post("reclaim", body, "Client does not have user authentication.");
        return answer.IsSuccessful
            ? new RestorePurchasesResult(ReadRestored(answer.Response))
            : new RestorePurchasesResult(answer.ErrorInfo);
    }

    /// <summary>For which subscriptions the player would pay less at first.</summary>
    public async Task<InAppPurchaseServiceResult> GetSubscriptionIntroductoryPricingStatus() =>
        ToResult(
            await Request($"subscriptions/{settings.GameSku}/getSubscriptionIntroPriceEligible", WebMethod.Get, null)
        );

    /// <summary>
    /// Keeps the entries that have a product id, a type and a transaction id, in the order of the
    /// answer. An incomplete one is logged and left out without failing the others, so the list may
    /// be shorter than the answer or empty.
    /// </summary>
    private static List<PurchaseRestored> ReadRestored(Dictionary<string, object?> response)
    {
        var restored = new List<PurchaseRestored>();
        foreach (var entry in CollectionsUtil.GetListOrDefault<object>(response, "products"))
        {
            if (
                entry is Dictionary<string, object?> product
                && CollectionsUtil.GetString(product, "product_id") is { Length: > 0 } id
                && CollectionsUtil.GetString(product, "type") is { Length: > 0 } type
                && CollectionsUtil.GetString(product, "transaction_id") is { Length: > 0 } transactionId
            )
                restored.Add(new PurchaseRestored(id, type, transactionId));
            else
                Log<InAppPurchaseService>.Warn("Reclaim:: restore product missing information {0} ", entry);
        }
        return restored;
    }

    /// <summary>
    /// Describes both a receipt and a failure. Purchase, Failed and the passthrough data are looked
    /// at independently, and each adds its own keys only when present, so a failed transaction may
    /// carry purchase details too.
    /// </summary>
    private Dictionary<string, object?> Describe(TransactionData transaction, PassthroughData? passthroughData)
    {
        var body = new Dictionary<string, object?>
        {
            ["game_sku"] = settings.GameSku,
            ["product_id"] = transaction.ProductId,
            ["device"] = Device,
            ["client_id"] = Client,
        };
        if (transaction.Purchase is { } purchase)
        {
            body["transaction_identifier"] = purchase.TransactionId;
            body["receipt_data"] = purchase.ReceiptData;
            body["transaction_date"] = purchase.Date;
            // Signature, Amazon data and delay are sent only when the purchase has them; their
            // keys are otherwise absent, not null.
            if (purchase.Signature != null)
                body["receipt_signature"] = purchase.Signature;
            if (purchase.Amazon is { } amazon)
            {
                body["receipt_user_id"] = amazon.UserId;
                body["sandbox"] = amazon.Sandbox;
            }
            if (purchase.DelayedUntil is { } delayedUntil)
                body["delayed_until"] = FormatDateTime(delayedUntil);
        }
        if (transaction.Failed is { } failed)
        {
            body["error_code"] = failed.Error.ToString();
            body["error_message"] = failed.ErrorMessage;
        }
        if (passthroughData != null)
        {
            body["request_id"] = passthroughData.PurchaseRequestId;
            // InitializePurchase has already sent the same kind of map as custom_attributes, so
            // the setting can spare sending it again. The request id goes along in either case.
            if (!settings.SendMetadataOnlyInInitialize)
                body["metadata"] = CustomAttributes.Write(passthroughData.ToPurchaseRequestInfo());
            // Price and currency come from the same item, so they belong together: until the store
            // has answered, a catalogue price of 4.99 is sent as 4.99 with USD.
            if (passthroughData.PurchasableItem is { } item)
            {
                body["game_sku_id"] = item.GameSkuId;
                body["localized_amount"] = item.PriceAmount;
                body["localized_currency"] = item.Currency;
            }
        }
        return body;
    }

    /// <summary>
    /// Without user authentication nothing is sent, and the given text becomes both the log entry
    /// and the message of the result. Callers thus get a result to check in either case.
    /// </summary>
    private async Task<InAppPurchaseServiceResult> Post(
        string path,
        Dictionary<string, object?> body,
        string withoutSession
    )
    {
        if (serviceClient.HasUserAuth)
            return ToResult(await Request(path, WebMethod.Post, body));
        Log<InAppPurchaseService>.Warn(withoutSession);
        return new InAppPurchaseServiceResult(withoutSession);
    }

    /// <summary>
    /// Puts the service name and version before the path, so callers pass only the rest: "screen"
    /// becomes the service name followed by /v3/screen. It doesn't look at the login; that is left
    /// to the caller.
    /// </summary>
    private Task<ServiceClientResult<Dictionary<string, object?>>> Request(
        string path,
        WebMethod method,
        Dictionary<string, object?>? body
    ) =>
        serviceClient
            .RequestJson($"{settings.ServiceName}/v3/{path}", method, body, headers: Headers)
            .CallbackDisposeRequestOnSuccess();

    /// <summary>
    /// Logs the error here, once for the calls that come through, and hands it on unchanged for the
    /// caller to judge.
    /// </summary>
    private static InAppPurchaseServiceResult ToResult(ServiceClientResult<Dictionary<string, object?>> answer)
    {
        if (answer.IsSuccessful)
            return new InAppPurchaseServiceResult(answer.ResponseValue!);
        Log<InAppPurchaseService>.Warn("Encountered a ServiceClient error: {0}", answer.ErrorInfo.Message);
        return new InAppPurchaseServiceResult(answer.ErrorInfo);
    }
}

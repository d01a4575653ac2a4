/*
 * Reads one answer of the Google Play plugin about a purchase. The constructor parses the purchase
 * itself out of the text in INAPP_PURCHASE_DATA, and the properties read the codes from the outer
 * map at each access. State weighs the codes and the purchase together into one outcome. The Is...
 * properties narrow down a failure, and ReadPurchase gathers the data of a purchase that is
 * completed or pending.
 */
using System.Text;
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using static Brisko.Payments.IAP.Transaction;

namespace Brisko.Payments.IAP.Impl;

/// <summary>What Google Play says of a purchase.</summary>
internal sealed class GooglePlayAnswer
{
    private const int Ok = 0;
    private const int UserCanceled = 1;
    private const int ItemUnavailable = 4;
    private const int DeveloperError = 5;
    private const int ItemAlreadyOwned = 7;
    /// <summary>
    /// Compared with INAPP_PURCHASE_STATE, unlike the response codes above. State tests it first,
    /// so a pending purchase with a true status and the codes -1 and 0 isn't taken for Completed.
    /// </summary>
    private const int PurchasePending = 2;

    private readonly Dictionary<string, object?> _answer;
    private readonly Dictionary<string, object?>? _purchase;

    public GooglePlayAnswer(Dictionary<string, object?> answer)
    {
        _answer = answer;
        // Stays null when the text is no JSON object; State can then be neither Completed nor
        // PendingApproval.
        _purchase = Json.Deserialize(ReadText(answer, "INAPP_PURCHASE_DATA")) as Dictionary<string, object?>;
    }

    /// <summary>-1 for an answer of the store, 0 for one that it refused to give.</summary>
    public int ResultCode => CollectionsUtil.GetInt(_answer, "RESULT_CODE");

    /// <summary>
    /// A missing code reads as -1, so it can't pass for Ok, which is 0.
    /// </summary>
    public int ResponseCode => CollectionsUtil.GetInt(_answer, "RESPONSE_CODE", -1);

    public int ErrorCode => CollectionsUtil.GetInt(_answer, "errorCode");

    public string? ErrorMessage => ReadText(_answer, "errorMessage");

    public string? RequestId => ReadText(_answer, "request_id");

    public string? ProductId => _purchase == null ? null : ReadText(_purchase, "productId");

    public bool DoNotCreateTransaction => CollectionsUtil.GetBool(_answer, "no_transaction");

    public bool IsAlreadyOwned => ResultCode == 0 && ResponseCode == ItemAlreadyOwned;

    public bool IsUnavailable => ResultCode == 0 && ResponseCode == ItemUnavailable;

    public bool IsGooglePlayTooOld =>
        CollectionsUtil.GetBool(_answer, "OLD_GOOGLE_PLAY_VERSION")
        && ResultCode == 0
        && ResponseCode == DeveloperError;

    /// <summary>How the purchase stands; failed when nothing else is true.</summary>
    public TransactionState State =>
        _purchase != null
        && ResultCode == -1
        && CollectionsUtil.GetInt(_answer, "INAPP_PURCHASE_STATE") == PurchasePending
            ? TransactionState.PendingApproval
        : _purchase != null && CollectionsUtil.GetBool(_answer, "status") && (ResultCode, ResponseCode) == (-1, Ok)
            ? TransactionState.Completed
        : ResultCode is -1 or 0 && ResponseCode == UserCanceled ? TransactionState.Cancelled
        : TransactionState.Failed;

    public TransactionData.PurchaseData ReadPurchase()
    {
        var purchase = _purchase ?? [];
        var token = ReadText(purchase, "purchaseToken") ?? "";
        // Milliseconds become whole seconds: 1500 gives 1.
        var time = TimeUtil.TimestampToDateTime(CollectionsUtil.GetLong(purchase, "purchaseTime") / 1000);
        // Without an order id, the hash of the token serves as the transaction id, so the same
        // token gives the same id each time.
        return new TransactionData.PurchaseData(
            ReadText(purchase, "orderId") is { Length: > 0 } order ? order : HashOf(token),
            ReadText(_answer, "INAPP_PURCHASE_DATA") ?? "",
            InAppPurchaseService.FormatDateTime(time),
            ReadText(_answer, "INAPP_DATA_SIGNATURE"),
            token
        );
    }

    private static string HashOf(string token) =>
        Convert.ToHexStringLower(CryptoUtil.ComputeSHA1Hash(Encoding.UTF8.GetBytes(token)));

    private static string? ReadText(Dictionary<string, object?> map, string key) => CollectionsUtil.GetString(map, key);
}

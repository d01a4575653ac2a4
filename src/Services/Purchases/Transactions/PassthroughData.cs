/*
 * Holds what was known when a purchase was requested, and turns it into a dictionary and back for
 * PassthroughDataRepository. ToJsonDictionary and FromJsonDict are a pair: a key or date format
 * changed in one must change in the other, or saved requests can't be read. The key parameters of
 * FromJsonDict let the repository read its earlier form with the same code.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The request behind a purchase, kept on the device until the purchase has ended.</summary>
/// <param name="PurchasableItem">Null when the catalogue didn't have it.</param>
public sealed record PassthroughData(
    string PurchaseRequestId,
    string ProductId,
    DateTime StartTime,
    IReadOnlyDictionary<string, object?> Metadata,
    PurchasableItem? PurchasableItem
)
{
    public PassthroughData(PurchaseRequest request)
        : this(
            request.RequestId,
            request.ProductId,
            request.StartTime,
            request.ReadOnlyMetadata,
            request.PurchasableItem
        ) { }

    /// <summary>
    /// Fractions are cut off, and the value is negative when StartTime lies ahead of the current
    /// time.
    /// </summary>
    public long MillisecondsSinceStartTime => (long)(TimeUtil.CurrentDateTime() - StartTime).TotalMilliseconds;

    /// <exception cref="InvalidDataException">Without an id, a product or metadata.</exception>
    public static PassthroughData FromJsonDict(
        Dictionary<string, object?> map,
        string startTimeKey = "start_time",
        string itemKey = "item"
    ) =>
        new(
            CollectionsUtil.GetStringOrThrow(map, "request_id"),
            CollectionsUtil.GetStringOrThrow(map, "product_id"),
            ParseStartTime(CollectionsUtil.GetStringOrThrow(map, startTimeKey)),
            CollectionsUtil.GetDictionaryOrThrow(map, "metadata"),
            PurchasableItem.FromDictionary(CollectionsUtil.GetDictionaryOrDefault(map, itemKey))
        );

    /// <summary>
    /// A missing item is written as an empty dictionary, so the key is there in either case.
    /// </summary>
    public Dictionary<string, object?> ToJsonDictionary() =>
        new()
        {
            ["request_id"] = PurchaseRequestId,
            ["product_id"] = ProductId,
            ["start_time"] = StartTime.ToString("o", CultureInfo.InvariantCulture),
            ["metadata"] = Metadata,
            ["item"] = PurchasableItem?.ToDictionary() ?? [],
        };

    public PurchaseRequestInfo ToPurchaseRequestInfo() => new(PurchaseRequestId, Metadata, PurchasableItem);

    private static DateTime ParseStartTime(string text)
    {
        // The result is in UTC: a text without a zone is taken as UTC, and 12:00 at +02:00 becomes
        // 10:00.
        const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (DateTime.TryParseExact(text, "o", CultureInfo.InvariantCulture, Utc, out var time))
            return time;
        Log<PassthroughData>.Warn(
            "Cannot parse date for PassthroughData. StartTime={0}, code=purchase_requests_load_failed",
            text
        );
        // An unreadable time counts as now, which keeps the request and lets its life in the
        // repository begin again.
        return TimeUtil.CurrentDateTime();
    }
}

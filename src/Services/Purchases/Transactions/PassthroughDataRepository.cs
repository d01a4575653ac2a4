/*
 * Keeps open requests in memory and mirrors them in the preferences as one JSON object under one
 * key. Two maps share the request id as their key: _requests holds the data, _transactions the
 * store's transaction id. The constructor loads the current form, then merges in the list under
 * the earlier key. Add, Remove and Associate write the whole object themselves when they change
 * something, so callers have no save step.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>
/// Remembers the requests behind all purchases that haven't ended, and which transaction of the store belongs to which.
/// Every change is saved at once.
/// </summary>
public sealed class PassthroughDataRepository
{
    /// <summary>No store keeps a purchase open for longer.</summary>
    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    private readonly PreferencesBase _preferences;
    private readonly string _key;
    private readonly OrderedDictionary<string, PassthroughData> _requests = [];
    /// <summary>
    /// From request id to transaction id. An id stands here only while _requests has it too;
    /// loading, Associate and Remove keep to that.
    /// </summary>
    private readonly OrderedDictionary<string, string> _transactions = [];

    /// <param name="earlierKey">Where earlier versions kept the same.</param>
    public PassthroughDataRepository(PreferencesBase preferences, string key, string earlierKey)
    {
        _preferences = preferences;
        _key = key;
        // Must come before TakeOver, which adds only requests that aren't there yet.
        Load(preferences.GetString(key));
        var earlier = preferences.GetString(earlierKey);
        // When the earlier text isn't a list, TakeOver returns false and the earlier key stays as
        // it is.
        if (earlier.Length > 0 && TakeOver(earlier))
        {
            // Saved before the earlier key is deleted, so a stop in between loses nothing; the
            // next start merges again and skips the ids it already has.
            Save();
            preferences.DeleteKey(earlierKey);
            preferences.Save();
        }
    }

    /// <summary>
    /// A live view: changing the requests while going through it throws. RemoveOld therefore
    /// collects its ids in a list before Remove begins.
    /// </summary>
    public IEnumerable<PassthroughData> All => _requests.Values;

    public void Add(PassthroughData data)
    {
        // A request with the same id is replaced, and its transaction stays associated.
        _requests[data.PurchaseRequestId] = data;
        Save();
    }

    public void Remove(params IEnumerable<string> purchaseRequestIds)
    {
        // Counting the requests is enough, since no transaction stands without one. Unknown ids
        // cause no write, and a whole batch causes one.
        var removed = 0;
        foreach (var id in purchaseRequestIds)
        {
            removed += _requests.Remove(id) ? 1 : 0;
            _transactions.Remove(id);
        }
        if (removed > 0)
            Save();
    }

    /// <summary>Forgets old requests of which the store holds no purchase.</summary>
    public void RemoveOld() =>
        Remove([
            .. from data in All
            where TimeUtil.CurrentDateTime() - data.StartTime > Life && !HasTransaction(data)
            select data.PurchaseRequestId,
        ]);

    /// <summary>A transaction belongs to one request at most.</summary>
    public void Associate(string purchaseRequestId, string transactionId)
    {
        if (!_requests.ContainsKey(purchaseRequestId))
        {
            Log<PassthroughDataRepository>.Warn(
                "Unable to associate transaction with passthrough data because passthrough data doesn't exist. transactionId={0}, purchaseRequestId={1}",
                transactionId,
                purchaseRequestId
            );
            return;
        }
        // The same pair again changes nothing, so repeated answers of a store cause no write.
        if (_transactions.GetValueOrDefault(purchaseRequestId) == transactionId)
            return;
        // If "t1" belongs to request "r1" and is now associated with "r2", the entry of "r1" goes
        // first, so that RequestOf finds a single owner.
        if (RequestOf(transactionId) is { } earlier)
            _transactions.Remove(earlier);
        _transactions[purchaseRequestId] = transactionId;
        Save();
    }

    /// <summary>
    /// Takes null so that FindByTransactionId can pass on the result of RequestOf unchecked.
    /// </summary>
    public PassthroughData? FindByPurchaseRequestId(string? purchaseRequestId) =>
        purchaseRequestId == null ? null : _requests.GetValueOrDefault(purchaseRequestId);

    public PassthroughData? FindByTransactionId(string transactionId) =>
        FindByPurchaseRequestId(RequestOf(transactionId));

    /// <summary>Whether the store has told of a purchase for the request.</summary>
    public bool HasTransaction(PassthroughData data) => _transactions.ContainsKey(data.PurchaseRequestId);

    /// <summary>
    /// Searches by value through all entries. Without a match FirstOrDefault gives an empty pair,
    /// whose Key is null.
    /// </summary>
    private string? RequestOf(string transactionId) =>
        _transactions.FirstOrDefault(entry => entry.Value == transactionId).Key;

    private void Load(string text)
    {
        if (text.Length == 0)
            return;
        // Text of another shape is logged and leaves both maps empty, without an exception from
        // this check.
        if (
            Json.Deserialize(text) is not Dictionary<string, object?> root
            || CollectionsUtil.GetDictionary(root, "passthroughData") is not { } requests
        )
        {
            Log<PassthroughDataRepository>.Error("json is malformed: {0}, code=passthrough_data_load_failed", text);
            return;
        }
        foreach (var (id, data) in requests)
            if (Read(data, map => PassthroughData.FromJsonDict(map)) is { } request)
                _requests[id] = request;
        // Runs after the requests are read, because a transaction counts only if its request could
        // be loaded; others are dropped.
        foreach (var (id, transaction) in CollectionsUtil.GetDictionaryOrDefault(root, "associated"))
            if (transaction is string transactionId && _requests.ContainsKey(id))
                _transactions[id] = transactionId;
    }

    /// <summary>What is known of a request in both forms counts as this version wrote it.</summary>
    private bool TakeOver(string earlier)
    {
        if (Json.Deserialize(earlier) is not List<object?> requests)
            return false;
        foreach (var map in requests.OfType<Dictionary<string, object?>>())
        {
            var request = Read(map, old => PassthroughData.FromJsonDict(old, "start_time_8601", "purchasable_item"));
            // For an id that is already known, the earlier form's transaction is skipped along
            // with its request.
            if (request == null || !_requests.TryAdd(request.PurchaseRequestId, request))
                continue;
            if (CollectionsUtil.GetString(map, "transaction_id") is { Length: > 0 } transactionId)
                _transactions[request.PurchaseRequestId] = transactionId;
        }
        return true;
    }

    private static PassthroughData? Read(object? data, Func<Dictionary<string, object?>, PassthroughData> read)
    {
        try
        {
            // A value that isn't a dictionary gives null without a log line. A missing field
            // throws in read and is caught below, so one bad entry doesn't stop the others from
            // loading.
            return data is Dictionary<string, object?> map ? read(map) : null;
        }
        catch (InvalidDataException e)
        {
            Log<PassthroughDataRepository>.Warn(e, "Failed to load PassthroughData due to parsing issues. {0}", data);
            return null;
        }
    }

    private void Save()
    {
        // Load reads these two key names, so they must change together.
        var root = new Dictionary<string, object?>
        {
            ["passthroughData"] = _requests.ToDictionary(entry => entry.Key, entry => entry.Value.ToJsonDictionary()),
            ["associated"] = _transactions.ToDictionary(),
        };
        _preferences.SetString(_key, Json.Serialize(root));
        _preferences.Save();
    }
}

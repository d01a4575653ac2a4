/*
 * Gives device stores their shared bookkeeping for answers that arrive later through callbacks.
 * The constructor registers seven handlers, and CallbackIds offers their ids to derived stores.
 * Purchases wait in _purchases and finishes in _finishes until an answer ends them. OnPurchase has
 * the derived store's Read interpret an answer, matches it to a remembered request, saves the
 * transaction through TransactionFactory and only then ends the waiting StorePurchase.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>A store that the device reaches through a plug-in.</summary>
internal abstract class NativeStore : StoreBase
{
    /// <summary>Where plug-ins send their answers.</summary>
    protected const string CallbackReceiver = "PluginCallbackBridge";

    private readonly string _name;
    private readonly string[] _callbackIds;
    /// <summary>
    /// In the order of adding, so FirstPurchase and a search without a request id both take the one
    /// that has waited longest.
    /// </summary>
    private readonly List<StorePurchase> _purchases = [];
    /// <summary>
    /// Keyed by the id with which the store answers; an entry lives from AddFinish until EndFinish
    /// takes it out.
    /// </summary>
    private readonly Dictionary<string, TaskCompletionSource<Result>> _finishes = [];

    /// <param name="name">What its codes in the log begin with.</param>
    protected NativeStore(StoreContext context, string name)
        : base(context.NewTransactionFactory())
    {
        Context = context;
        _name = name;
        // Plug-ins know them by their places.
        Action<Dictionary<string, object?>?>[] callbacks =
        [
            OnInitialization,
            OnProducts,
            OnPurchase,
            OnRestore,
            OnFinish,
            OnNativeLog,
            OnUserData,
        ];
        // Select keeps the array's order: the first id belongs to OnInitialization, the third to
        // OnPurchase. Inserting or moving a handler shifts the ids after it. The virtual handlers
        // already lead to the derived overrides, although the derived constructor's body hasn't
        // run yet.
        _callbackIds = [.. callbacks.Select(context.Plugins.RegisterCallback)];
    }

    protected StoreContext Context { get; }

    protected string CallbackIds => string.Join('|', _callbackIds);

    protected LoggerBase Log => LoggerFactory.Instance.ForType(GetType());

    protected StorePurchase? FirstPurchase => _purchases.FirstOrDefault();

    public override void Dispose()
    {
        foreach (var id in _callbackIds)
            Context.Plugins.UnregisterCallback(id);
    }

    /// <summary>
    /// Empty by default, as are the four below: a derived store overrides those whose answers it
    /// needs, and the rest are dropped.
    /// </summary>
    protected virtual void OnInitialization(Dictionary<string, object?>? answer) { }

    protected virtual void OnProducts(Dictionary<string, object?>? answer) { }

    protected virtual void OnRestore(Dictionary<string, object?>? answer) { }

    protected virtual void OnFinish(Dictionary<string, object?>? answer) { }

    protected virtual void OnUserData(Dictionary<string, object?>? answer) { }

    protected virtual void OnNativeLog(Dictionary<string, object?>? answer)
    {
        // A logCode of 0 counts as missing, so it ends in the warning too.
        if (answer == null || CollectionsUtil.GetInt(answer, "logCode") is not (var code and not 0))
        {
            Log.Warn("OnNativeLogCallback:: callbackResult={0} does not contain required key logCode", answer);
            return;
        }
        var level = (LogLevel)CollectionsUtil.GetInt(answer, "logLevel");
        // A number outside LogLevel gives a warning without the message, and a defined level below
        // Info is dropped silently.
        if (!Enum.IsDefined(level))
            Log.Warn("OnNativeLogCallback:: invalid log level {0}", (int)level);
        else if (level >= LogLevel.Info)
            Log.Log(
                level,
                "OnNativeLogCallback:: {0}: {1}",
                CollectionsUtil.GetString(answer, "logTag", "UndefinedTag"),
                DescribeCode(code, CollectionsUtil.GetString(answer, "logMessage"))
            );
    }

    /// <summary>Makes of a store's answer what it means, without telling anybody.</summary>
    protected abstract StoreAnswer Read(Dictionary<string, object?> answer);

    /// <summary>The texts of the codes that the plug-in reports.</summary>
    protected virtual IReadOnlyDictionary<int, string> CodeTexts => new Dictionary<int, string>();

    /// <summary>
    /// For code 7 without a known text and the message "busy" this gives "Error message not found
    /// ResponseCode=7 NativeMessage=busy".
    /// </summary>
    protected string DescribeCode(int code, string? nativeMessage)
    {
        var text = $"{CodeTexts.GetValueOrDefault(code, "Error message not found")} ResponseCode={code}";
        return string.IsNullOrEmpty(nativeMessage) ? text : $"{text} NativeMessage={nativeMessage}";
    }

    protected StorePurchase AddPurchase(PurchaseRequest request)
    {
        var purchase = new StorePurchase(request);
        _purchases.Add(purchase);
        return purchase;
    }

    /// <summary>After whoever waited for a purchase has been told.</summary>
    protected virtual void OnPurchaseEnded(TransactionData? transaction) { }

    /// <param name="id">By which the store will answer.</param>
    protected Task<Result> AddFinish(string id)
    {
        // A second wait for the same id shares the first one's task, so one answer ends both.
        if (!_finishes.TryGetValue(id, out var finish))
            _finishes[id] = finish = new TaskCompletionSource<Result>();
        return finish.Task;
    }

    protected void EndFinish(string id, Result result)
    {
        // Taking the entry out first means that a repeated answer finds nothing; SetResult would
        // throw on a task that has already ended.
        if (_finishes.Remove(id, out var finish))
            finish.SetResult(result);
    }

    /// <summary>The task's value, or a cancellation when there is none in time.</summary>
    protected async Task<T> WithTimeout<T>(Task<T> task, TimeSpan timeout, string warning)
    {
        try
        {
            // The first await gives back something that is itself awaited, and the second takes
            // its value or throws its failure.
            return await await task.Timeout(timeout, Context.Settings.ThreadDispatcher);
        }
        catch (OperationCanceledException)
        {
            // A cancellation of the task itself lands here too, so the warning alone doesn't prove
            // that time ran out.
            Log.Warn(warning);
            throw;
        }
    }

    private void OnPurchase(Dictionary<string, object?>? answer)
    {
        // Read once, so that the "start" and "complete" steps carry the same session.
        var sessionId = Context.Purchaser.SessionId;
        LogCallback("", "start", milestone: sessionId);
        StoreAnswer? told = null;
        PassthroughData? request = null;
        try
        {
            if (answer == null)
            {
                Log.Error(
                    $"Purchase callback response is null. code={_name}_purchase_failure category=purchase_callback_invalid_response_data"
                );
                return;
            }
            told = Read(answer);
            // The finally block still runs after this return, so the waiting purchase ends
            // although nothing is saved.
            if (told.Transaction is not { } transaction)
                return;
            request = FindRequest(told);
            if (request == null)
                Log.Info("Unable to find PurchaseRequest. response={0}", Json.Serialize(Secrets.HideInJson(answer)));
            // The store's product id wins over the request's. The result goes into told as well,
            // because EndPurchase searches by it when no request id is known.
            var productId = told.ProductId ?? request?.ProductId ?? "";
            told = told with { Transaction = transaction with { ProductId = productId }, ProductId = productId };
            // Comes before EndPurchase, so the outcome has been handed over when the waiting
            // caller resumes.
            TransactionFactory.Save(told.Transaction!, request);
        }
        finally
        {
            // Also after an answer that nobody can read: whoever waits must not wait for ever.
            if (told is not { GoesOn: true })
                EndPurchase(request?.PurchaseRequestId ?? told?.RequestId, told);
            var productId = Transaction.GetSanitizedProductId(told?.ProductId);
            LogCallback(productId, $"{_name}_store", told?.Code, request?.PurchaseRequestId);
            if (told?.Transaction?.Purchase != null)
                LogCallback(productId, "complete", sessionId, request?.PurchaseRequestId);
        }
    }

    /// <summary>A store that doesn't repeat the request means the newest one for its product.</summary>
    private PassthroughData? FindRequest(StoreAnswer told)
    {
        var requests = Context.Requests;
        var transactionId = told.Transaction!.Purchase?.TransactionId;
        // A request id from the store decides alone, even if nothing is found for it. Next comes a
        // transaction id seen before, and last the newest request without a transaction. With open
        // requests for one product from 10:00 and 10:05, the later is taken; once that has a
        // transaction, the next new one goes to the 10:00 request.
        var found =
            told.RequestId != null ? requests.FindByPurchaseRequestId(told.RequestId)
            : transactionId != null && requests.FindByTransactionId(transactionId) is { } known ? known
            : requests
                .All.Where(data =>
                    !requests.HasTransaction(data)
                    && (string.IsNullOrEmpty(told.ProductId) || data.ProductId == told.ProductId)
                )
                .MaxBy(data => data.StartTime);
        // From now on the same transaction id leads straight to this request, and the search for
        // the newest one passes it over.
        if (found != null && !string.IsNullOrEmpty(transactionId))
            requests.Associate(found.PurchaseRequestId, transactionId);
        return found;
    }

    private void EndPurchase(string? requestId, StoreAnswer? told)
    {
        var productId = told?.ProductId;
        // Without a request id the longest-waiting purchase of the product is taken, or the
        // longest-waiting of all when the product is unknown too, as after a null answer.
        var purchase =
            requestId != null
                ? _purchases.Find(one => one.RequestId == requestId)
                : _purchases.Find(one => string.IsNullOrEmpty(productId) || one.ProductId == productId);
        if (purchase == null)
            return;
        // Removed before End, whose waiting code may run at once and must not find this purchase
        // still in the list.
        _purchases.Remove(purchase);
        purchase.End();
        OnPurchaseEnded(told?.Transaction);
    }

    private void LogCallback(string? clazz, string family, string? genus = null, string? milestone = null) =>
        Context.TrackService.LogStep("purchase", "purchase_callback", clazz, family, genus, milestone);
}

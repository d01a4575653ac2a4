using System.Text;
using Brisko.Core.ErrorHandling;
using Brisko.Core.Util;
using static Brisko.Payments.IAP.PurchaseFailedEventArgs;

namespace Brisko.Payments.IAP.Impl;

// From the app's wish to the store.
public sealed partial class InAppPurchaser
{
    public override async Task Purchase(PurchaseRequest purchaseRequest)
    {
        var checks = new MultiPreconditions();
        checks.True(_storeInitTask != null, "InAppPurchaser was not initialized");
        checks.False(_isDisposed, "isDisposed");
        checks.NotNullOrEmpty(purchaseRequest.ProductId, "productId");
        if (!checks.IsSuccessful)
            return;
        purchaseRequest.PurchasableItem ??= PurchasableItemsByProductId.GetValueOrDefault(purchaseRequest.ProductId);
        LogPurchase(purchaseRequest, "initiated", _settings.GameVersion);

        var opened = await Open(purchaseRequest);
        if (await _riskScreen.IsRiskPurchaseRejected(opened))
            Reject(purchaseRequest, ErrorType.RiskScreenFailed, "Risk rejected transactions", "risk_rejected");
        else if (RiskScreen.IsPrePurchaseRejected(opened))
            Reject(
                purchaseRequest,
                ErrorType.PrePurchaseAuthFailed,
                "Pre-Purchase Unauthorized",
                "pre_purchase_unauthorized"
            );
        else if (!await purchaseRequest.IsOffered)
            Refuse(purchaseRequest, ErrorType.ItemUnavailable, "The app doesn't offer it any more");
        else
            await PurchaseAtStore(purchaseRequest, opened);
    }

    /// <summary>Has the back end note for what the receipt will be. Stores on the web also say where the player is.</summary>
    private async Task<InAppPurchaseServiceResult> Open(PurchaseRequest request)
    {
        try
        {
            return await _settings.OpenPurchaseRetries.Apply(Ask, Log, _settings.ThreadDispatcher).RunTask();
        }
        catch (Exception e)
        {
            Log.Warn(e, "InitializePurchase task encountered an exception. initialize_purchase_task=exception");
            return new InAppPurchaseServiceResult("Task faulted or was cancelled");
        }

        Task<InAppPurchaseServiceResult> Ask() =>
            _settings.IsActiveStoreMobile
                ? _service.InitializePurchase(request)
                : _service.InitializePurchase(
                    request,
                    _settings.InitialWebLocale,
                    _settings.InitialWebCurrency,
                    _settings.InitialWebCountry
                );
    }

    private async Task PurchaseAtStore(PurchaseRequest request, InAppPurchaseServiceResult opened)
    {
        if (_serviceClient.HasUserAuth)
            _storeInitRetryer.ForceRetryNow();
        if (await FindStoreProblem() is { } problem)
        {
            Log.Warn("{0} Could not purchase. request_id={1}", problem, request.RequestId);
            Refuse(request, ErrorType.NotInitialized, problem);
            return;
        }
        if (Store.CanAccessInflightPurchases)
        {
            if (Store.IsPurchaseInflight(request.ProductId))
            {
                var earlier = _requests.All.FirstOrDefault(data =>
                    data.ProductId == request.ProductId && _requests.HasTransaction(data)
                );
                LogPurchase(request, "synchronized", earlier?.PurchaseRequestId ?? "unknown_purchase_request");
                Refuse(request, ErrorType.PurchaseAlreadyInProgress, "Found an existing purchase request in progress.");
                return;
            }
            Store.PruneNonInflightPassthroughData();
        }
        _requests.Add(new PassthroughData(request));
        var userHash = _settings.DetectIrregularActivity ? ComputeUserHash() : null;
        LogPurchase(request, "store_purchase_started", "", userHash ?? "UserHashingDisabled");
        await Store.Purchase(request, new AdditionalPurchaseParams(userHash, opened.Response));
    }

    private void Reject(PurchaseRequest request, ErrorType error, string message, string reason)
    {
        LogPurchase(request, "risk_rejected", reason);
        Refuse(request, error, message);
    }

    private void Refuse(PurchaseRequest request, ErrorType error, string message) =>
        OnPurchaseFailedEvent(TransactionData.Failure(request.ProductId, error, message), new PassthroughData(request));

    private string? ComputeUserHash() =>
        _serviceClient.Session is { } session
            ? $"u-{Convert.ToHexStringLower(CryptoUtil.ComputeSHA1Hash(Encoding.UTF8.GetBytes($"{session.Vrid}")))}"
            : null;

    private void LogPurchase(PurchaseRequest request, string phylum, string family, string? genus = null) =>
        _trackService.LogStep(
            "purchase",
            phylum,
            Transaction.GetSanitizedProductId(request.ProductId),
            family,
            genus,
            request.RequestId
        );
}

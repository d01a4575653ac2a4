using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

// What is sold, and when it is asked for again.
public sealed partial class InAppPurchaser
{
    private CancellationTokenSource? _refresh;

    public override event EventHandler<CatalogEventArgs>? CatalogUpdated;

    public override IReadOnlyList<PurchasableItem> PurchasableItems => _catalog.Items;

    public override IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductId => _catalog.ByProductId;

    public override IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductCode =>
        _catalog.ByProductCode;

    public override PurchasableItemsStatus PurchasableItemsStatus => _catalog.Status;

    public override DateTime CatalogTimestamp => _catalog.Timestamp;

    public override IReadOnlyDictionary<string, object?>? SubscriptionIntroductoryPricingEligibility =>
        _introductoryPricing;

    private IReadOnlyDictionary<string, object?>? _introductoryPricing;

    public override Task<FetchProductsResult> FetchProducts() =>
        FetchProducts(_settings.RefreshCatalogRetries.InitialDelay);

    public override void GetSubscriptionIntroductoryPricingEligibility() =>
        FetchIntroductoryPricing().LogIfAnyErrors(Log, nameof(GetSubscriptionIntroductoryPricingEligibility));

    private async Task<Result> FetchIntroductoryPricing()
    {
        var answer = await _settings
            .SubscriptionIntroPricingEligibilityRetries.Apply(
                _service.GetSubscriptionIntroductoryPricingStatus,
                Log,
                _settings.ThreadDispatcher
            )
            .RunTask();
        if (answer.IsSuccessful)
            _introductoryPricing = answer.Response;
        else
            Log.Info(
                "GetSubscriptionIntroductoryPricingStatus:: Result is not successful. Message = {0}.",
                answer.ErrorInfo.Message
            );
        return answer;
    }

    /// <param name="delayAfterFailure">The pause before the next try if this one fails.</param>
    private async Task<FetchProductsResult> FetchProducts(TimeSpan delayAfterFailure)
    {
        if (_isDisposed || _storeInitTask == null)
            return new FetchProductsResult(
                FetchProductsError.NotInitialized,
                _isDisposed
                    ? "Unable to Fetch Products. IAP SDK was Disposed."
                    : "Unable to Fetch Products. InAppPurchaser was not initialized."
            );
        _refresh?.Cancel();
        _trackService.LogStep("get_products", "started", milestone: _sessionId);
        if (await FindStoreProblem() is { } problem)
        {
            Log.Warn("{0} Using catalog listing without store information.", problem);
            _trackService.LogStep("get_products", "failed", problem, milestone: _sessionId);
            ScheduleRefresh(false, delayAfterFailure);
            return new FetchProductsResult(
                PurchasableItems,
                null,
                PurchasableItemsStatus.CatalogAndStoreProductsNotFetched
            );
        }

        var fetched = await _productFetcher.Fetch();
        if (_isDisposed)
            return fetched;
        var catalog = new CachedCatalog(fetched.PurchasableItems, TimeUtil.CurrentDateTime());
        RaiseCatalogUpdated(_catalog.Replace(catalog, fetched.Status));
        ScheduleRefresh(fetched.Status == PurchasableItemsStatus.Successful, delayAfterFailure);
        return new FetchProductsResult(PurchasableItems, fetched.InvalidProductIds, fetched.Status);
    }

    private void ScheduleRefresh(bool isAfterSuccess, TimeSpan delayAfterFailure)
    {
        _refresh?.Cancel();
        _refresh = new CancellationTokenSource();
        var pauses = _settings.RefreshCatalogRetries;
        var longer = delayAfterFailure * pauses.IntervalMultiplier;
        Refresh(
                isAfterSuccess ? pauses.MaxDelay : delayAfterFailure,
                isAfterSuccess ? pauses.InitialDelay
                    : longer < pauses.MaxDelay ? longer
                    : pauses.MaxDelay,
                _refresh.Token
            )
            .LogIfAnyErrors(Log, "RefreshCatalog");
    }

    private async Task<Result> Refresh(TimeSpan delay, TimeSpan nextDelay, CancellationToken cancellation)
    {
        try
        {
            await TaskUtil.Delay(delay, cancellation, _settings.ThreadDispatcher);
        }
        catch (OperationCanceledException)
        {
            // Somebody has asked meanwhile.
            return Result.Success();
        }
        return await FetchProducts(nextDelay);
    }

    private void RaiseCatalogUpdated(CatalogEventArgs change) =>
        EventsUtil.SafeInvoke(CatalogUpdated, Log, this, change);
}

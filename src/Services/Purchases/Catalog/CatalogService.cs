/*
 * Fetches the catalogue text over the web with the retries from the settings and hands it to
 * CatalogText, which checks and parses it. A request that fails in the end becomes RequestFailed;
 * the other errors come from CatalogText.Read.
 */
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>Downloads the catalogue.</summary>
public sealed class CatalogService(WebClientBase webClient, InAppPurchaseSettings settings)
{
    public async Task<Result<Catalog, FetchCatalogProductsError>> FetchProducts()
    {
        var answer = await settings
            .CatalogRetries.Apply(Download, Log<CatalogService>.Instance, settings.ThreadDispatcher)
            .RunTask();
        // An answer without a response gives a null text, which Read reports as EmptyResponse.
        return answer.IsSuccessful
            ? CatalogText.Read(answer.Response?.Text, settings.ClientSharedKey)
            : Result<Catalog, FetchCatalogProductsError>.Error(
                FetchCatalogProductsError.RequestFailed,
                $"Web request Error downloading the catalog at: {settings.CatalogUrl}. code=s3_catalog_failure, category=s3_request_failed",
                answer.ErrorInfo
            );
    }

    private async Task<WebResult> Download()
    {
        // The request belongs to this one call, so each run of Download makes its own.
        using var request = webClient.CreateRequest(WebMethod.Get, settings.CatalogUrl)
            ?? throw new OperationCanceledException("The web client has been disposed");
        request.TimeoutTimeSpan = settings.CatalogTimeout;
        // The await is needed: returning the task directly would dispose the request while it is
        // still being sent.
        return await request.Send();
    }
}

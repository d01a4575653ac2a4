/*
 * Sends a GET request to each tracking address in turn and only logs how it went, so the caller
 * gets no result. PingUrls awaits each Ping before the next, which lets canGoOn end the rest
 * between two requests. An address that is unfit or answers with a failure is logged, and the loop
 * goes on.
 */
using Brisko.Core.Net;
using Brisko.Core.QLogger;

namespace Brisko.Ads.Engine;

/// <summary>The addresses at which others count how often an ad was seen. They learn nothing but that.</summary>
internal sealed class TrackingUrlList(IReadOnlyList<string>? trackingUrls, WebClientBase web)
{
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(10);

    /// <summary>Asks one after another, each once.</summary>
    /// <param name="canGoOn">Asked before each.</param>
    public async Task PingUrls(Func<bool> canGoOn)
    {
        if (trackingUrls is null)
        {
            Log<TrackingUrlList>.Warn("TrackingUrlList Tracking URLs is null");
            return;
        }
        foreach (var url in trackingUrls)
        {
            if (!canGoOn())
                return;
            await Ping(url);
        }
    }

    private async Task Ping(string url)
    {
        // Uri gives the scheme in lower case, so an address written with "HTTPS" passes, while
        // "ftp" or a relative path is turned down before a request is made.
        var isWeb = Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";
        using var request = isWeb ? web.CreateRequest(WebMethod.Get, url) : null;
        if (request is null)
        {
            Log<TrackingUrlList>.Warn("TrackingUrlList Tracking URL request failed: {0}", "not an address of the web");
            return;
        }
        request.TimeoutTimeSpan = Timeout;
        var result = await request.Send();
        if (result.IsSuccessful)
            Log<TrackingUrlList>.Info(
                "TrackingUrlList Pinged tracking url: {0}, response: {1}",
                url,
                result.Response?.Text
            );
        else
            Log<TrackingUrlList>.Warn("TrackingUrlList Tracking URL request failed: {0}", result.ErrorInfo.Message);
    }
}

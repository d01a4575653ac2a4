namespace Brisko.DLC;

internal static class HttpResponseHelper
{
    /// <summary>One for all, since it keeps connections open for the next request.</summary>
    private static readonly HttpClient Client = new(
        new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5) }
    )
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <returns>A successful response, whose body is still to be read.</returns>
    /// <exception cref="HttpRequestException">Any other answer, or none in time.</exception>
    public static HttpResponseMessage GetResponseLoggingWrapper(
        HttpRequestMessage request,
        int timeoutInMilliseconds,
        IFormatLogger? logger,
        string operationName
    )
    {
        logger?.TraceParams("{0}: HTTP request starting...", operationName);
        try
        {
            var response = Send(request, timeoutInMilliseconds);
            logger?.TraceParams(
                "{0}: Got response: HttpStatusCode.{1} ({2})",
                operationName,
                response.StatusCode,
                (int)response.StatusCode
            );
            return response;
        }
        catch (HttpRequestException e) when (e.StatusCode is { } status)
        {
            logger?.TraceParams(
                "{0}: WebException {1} with HttpStatusCode.{2} ({3})",
                operationName,
                e.Message,
                status,
                (int)status
            );
            throw;
        }
        catch (HttpRequestException e)
        {
            logger?.TraceParams("{0}: WebException {1} with no Response", operationName, e.Message);
            throw;
        }
    }

    private static HttpResponseMessage Send(HttpRequestMessage request, int timeoutInMilliseconds)
    {
        HttpResponseMessage? response = null;
        using var timeout = new CancellationTokenSource(timeoutInMilliseconds);
        try
        {
            response = Client.Send(request, HttpCompletionOption.ResponseHeadersRead, timeout.Token);
            return response.EnsureSuccessStatusCode();
        }
        catch (OperationCanceledException e)
        {
            throw new HttpRequestException($"No response within {timeoutInMilliseconds} ms.", e);
        }
        catch (HttpRequestException)
        {
            response?.Dispose();
            throw;
        }
    }
}

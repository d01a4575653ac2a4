/*
 * Sends a request and passes on only a successful result that has a text; on top of that, a Get
 * reads the text as JSON. Callers of the latter get the type's default value instead of an
 * exception.
 */
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Lexaloo.Common.Json;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>Fetches documents from addresses that configurations name.</summary>
public sealed class HttpService(WebClientBase webClient)
{
    /// <returns>None for a failure or an answer without a text.</returns>
    public async Task<WebResult?> CreateAndSendRequest(
        WebMethod method,
        string url,
        byte[]? payload,
        bool silenceRequestLogs = false
    )
    {
        using var request = webClient.CreateRequest(method, url, payload);
        var result = request is null ? null : await request.Send();
        if (result is { IsSuccessful: true, Response.Text: not (null or "") })
            return result;
        // Silences only this message; an exception caught by the method below is logged in any
        // case.
        if (!silenceRequestLogs)
            Log<HttpService>.Error("Request failed Message: {0}", result?.ErrorInfo?.Message ?? "");
        return null;
    }

    public async Task<T?> SendRequestAndDeserializeResponseAsync<T>(string url, bool silenceRequestLogs = false)
    {
        // CreateAndSendRequest catches nothing itself, so its exceptions end here, as does JSON
        // that doesn't fit T. For a value type such as int, the default is 0 and not null.
        try
        {
            var result = await CreateAndSendRequest(WebMethod.Get, url, null, silenceRequestLogs);
            return result is null
                ? default
                : JsonConvert.DeserializeObject<T>(result.Response!.Text!, LexaJsonSerializer.Settings);
        }
        catch (Exception e)
        {
            Log<HttpService>.Error(e, "Error sending request and deserializing response");
            return default;
        }
    }
}

using Brisko.Core.JsonUtil;
using Brisko.Core.Net;

namespace Brisko.Plenk.Services.Common;

/// <summary>Requests and answers as JSON for the log, without secrets.</summary>
internal static class LoggableRecords
{
    public static string Describe(WebRequestBase request) =>
        Json.Serialize(
            new Dictionary<string, object?>
            {
                ["Url"] = Secrets.HideInUrl(request.Url),
                ["Method"] = request.Method.ToString(),
                ["Headers"] = Secrets.HideInHeaders(request.Headers),
                ["Body"] = request.Headers.ContainsKey("Content-Encoding")
                    ? Secrets.Redacted
                    : Body(request.Headers.GetValueOrDefault("Content-Type"), request.Text),
            }
        );

    public static string Describe(IWebResponse? response) =>
        Json.Serialize(
            new Dictionary<string, object?>
            {
                ["Status"] = response?.Status,
                ["Headers"] = Secrets.HideInHeaders(response?.Headers),
                ["Body"] = Body(response?.GetHeader("Content-Type"), response?.Text),
            }
        );

    private static object? Body(string? contentType, string? text) =>
        contentType?.StartsWith("application/json", StringComparison.OrdinalIgnoreCase) == true
            ? Secrets.HideInJson(Json.Deserialize(text))
            : Secrets.Redacted;
}

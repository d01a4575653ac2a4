using System.Text;
using Brisko.Core.Net;
using Lexaloo.Common.Collections;

namespace Lexaloo.App;

// Where a request goes, and what it says about this app and device.
public sealed partial class QSRService
{
    private const string XAccessToken = "X-Access-Token";
    private const string FetchTypeKey = "fetch_type";

    private string? _facebookToken;

    /// <summary>Where push notifications reach this device, for the requests that tell it.</summary>
    public Dictionary<string, string> DeviceTokenParams { get; } = [];

    /// <summary>The token of the social network goes along with every request; none for nobody.</summary>
    public void SetFacebookToken(string? token) => _facebookToken = token;

    internal string BuildRequestUri(QSRRequest request)
    {
        var parameters = request.Parameters.Instantiate();
        if (request.InjectDeviceTokenParams)
            foreach (var (key, value) in DeviceTokenParams)
                parameters.Add(key, value);
        if (!string.IsNullOrEmpty(request.FetchType))
            parameters.Add(FetchTypeKey, request.FetchType);

        var uri = new StringBuilder(GetPathForMethod(request));
        var separator = '?';
        foreach (var key in parameters.AllKeys)
        foreach (var value in parameters.GetValues(key) ?? [])
        {
            uri.Append(separator).Append(Uri.EscapeDataString(key!)).Append('=').Append(Uri.EscapeDataString(value));
            separator = '&';
        }
        return uri.ToString();
    }

    private string GetPathForMethod(QSRRequest request) =>
        string.IsNullOrEmpty(request.Service) || settings.IsLoopbackServer && request.Service == settings.HqxServer
            ? request.Method
            : $"{request.Service}/{request.Method}";

    private Dictionary<string, string> GetHeaders(QSRRequest request, WebMethod method)
    {
        var system = deviceInfo.OperatingSystemVersion;
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase)
        {
            [ServiceClientUtils.AcceptTypeHeader] = ServiceClientUtils.JSONApplicationHeaderValue,
            [ServiceClientUtils.ContentTypeHeaderKey] = ServiceClientUtils.JSONApplicationHeaderValue,
            ["Device-Model"] = deviceInfo.DeviceModel,
            ["Device-OS"] = system is null ? "0.0" : $"{system.Major}.{system.Minor}",
            ["User-Agent"] = settings.UserAgent,
            ["Accept-Language"] = deviceInfo.Language(),
            ["device-id"] = deviceInfo.DeviceUniqueIdentifier,
        };
        if (settings.PlaytestEnvironment != "")
            headers["Playtest-Env"] = settings.PlaytestEnvironment;
        if (!string.IsNullOrEmpty(_facebookToken))
            headers[XAccessToken] = _facebookToken;
        // The same in all attempts, so that one that arrived unnoticed isn't carried out again.
        if (method != WebMethod.Get)
            headers["Idempotency-Key"] = request.IdempotencyKey;
        foreach (var (name, value) in request.AdditionalHeaders)
            headers[name] = value;
        return headers;
    }
}

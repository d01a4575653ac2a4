using System.Collections.Frozen;
using Brisko.Core.Net;

namespace Brisko.Plenk.Services.Common;

public static class TuxilErrorUtils
{
    private static readonly FrozenDictionary<string, TuxilError> ErrorsByCategory = new Dictionary<string, TuxilError>
    {
        ["tuxil.auth.appnotfound"] = TuxilError.AppConfigError,
        ["tuxil.auth.appmisconfigured"] = TuxilError.AppConfigError,
        ["tuxil.auth.appnotverified"] = TuxilError.AppConfigError,
        ["tuxil.auth.networkappidnotfound"] = TuxilError.AppConfigError,
        ["tuxil.auth.networkappidnotmapped"] = TuxilError.AppConfigError,
        ["tuxil.auth.unavailable"] = TuxilError.AppConfigError,
        ["tuxil.auth.externalappauthdisabled"] = TuxilError.AppConfigError,
        ["tuxil.auth.multiplenetworkappidsnotsupported"] = TuxilError.AppConfigError,
        ["tuxil.auth.missingnetworkinfo"] = TuxilError.AppConfigError,
        ["tuxil.auth.jwknotfound"] = TuxilError.JwtConfigError,
        ["tuxil.auth.jwkproviderinvalidresponse"] = TuxilError.JwtConfigError,
        ["tuxil.auth.authcodenotfound"] = TuxilError.InvalidAuthCode,
        ["tuxil.auth.authcodeinvalid"] = TuxilError.InvalidAuthCode,
        ["tuxil.cancelled"] = TuxilError.Timeout,
        ["tuxil.timeout"] = TuxilError.Timeout,
        ["tuxil.upstream.unavailable"] = TuxilError.ServiceUnavailable,
        ["tuxil.overloaded"] = TuxilError.ServiceUnavailable,
        ["tuxil.request.malformed"] = TuxilError.Malformed,
        ["tuxil.requestdecodingexception"] = TuxilError.Malformed,
        ["tuxil.decompression.exception"] = TuxilError.Malformed,
        ["tuxil.response.malformed"] = TuxilError.Malformed,
        ["tuxil.malformedpath"] = TuxilError.Malformed,
        ["tuxil.auth.malformedauth"] = TuxilError.Malformed,
        ["tuxil.auth.userunknown"] = TuxilError.AuthError,
        ["tuxil.auth.signatureinvalid"] = TuxilError.AuthError,
        ["tuxil.auth.refreshtokennotfound"] = TuxilError.AuthError,
        ["tuxil.auth.networknotsupported"] = TuxilError.AuthError,
        ["tuxil.auth.complianceauthdisabled"] = TuxilError.AuthError,
        ["tuxil.auth.expired"] = TuxilError.AuthExpired,
        ["tuxil.auth.invalidated"] = TuxilError.AuthInvalidated,
        ["tuxil.auth.networktokeninvalid"] = TuxilError.NetworkTokenInvalid,
        ["tuxil.auth.exception"] = TuxilError.AuthException,
    }.ToFrozenDictionary();

    public static TuxilError GetTuxilError(IWebResponse response) =>
        GetTuxilError(response.GetHeader("ERROR-CATEGORY")?.ToLowerInvariant());

    public static TuxilError GetTuxilError(string? category) =>
        category?.StartsWith("tuxil", StringComparison.Ordinal) == true
            ? ErrorsByCategory.GetValueOrDefault(category, TuxilError.Undefined)
            : TuxilError.None;

    /// <summary>Whether only the session has ended. Nobody has looked at the request itself.</summary>
    public static bool MeansExpired(IWebResponse? response) =>
        response is { HtmlStatus: HtmlStatus.Forbidden }
        && GetTuxilError(response) switch
        {
            TuxilError.AuthExpired or TuxilError.AuthInvalidated or TuxilError.NetworkTokenInvalid => true,
            TuxilError.AuthException => "irvo.account.accountNotFound".Equals(
                response.GetHeader("ERROR-MESSAGE"),
                StringComparison.OrdinalIgnoreCase
            ),
            _ => false,
        };
}

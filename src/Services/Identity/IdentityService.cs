using System.Collections.Frozen;
using Brisko.Core.ErrorHandling;
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using static Brisko.Plenk.Services.Identity.IdentityServiceUtils;

namespace Brisko.Plenk.Services.Identity;

public sealed class IdentityService(ServiceClientBase serviceClient, ServiceEnvironment serviceEnvironment)
    : IdentityServiceBase
{
    public static readonly FrozenDictionary<ServiceEnvironment, string> IdentityServiceEndpointPaths = new Dictionary<
        ServiceEnvironment,
        string
    >
    {
        [ServiceEnvironment.Production] = "irvo",
        [ServiceEnvironment.Staging] = "irvo-staging",
        [ServiceEnvironment.Staging2] = "irvo-staging-2",
        [ServiceEnvironment.Staging3] = "irvo-staging-3",
    }.ToFrozenDictionary();

    private readonly string _baseEndpointPath = IdentityServiceEndpointPaths[serviceEnvironment];

    private string NetworkAppId => serviceClient.Settings.BriskoNetworkAppId;

    public override Task<Result<AccountCreated, IdentityServiceError>> Create(
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    )
    {
        var body = RequestJson(
            loginCredentials,
            locale,
            marketingOptIn,
            advertisementIdentifiers,
            securityLoginCredentials: securityLoginCredentials,
            customAttributes: customAttributes
        );
        return Ask(new(), WebMethod.Post, "v2", "account/create", body, AccountCreated.Parse);
    }

    public override Task<Result<AccountCreated, IdentityServiceError>> Recover(
        LoginCredentials loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    )
    {
        var body = RequestJson(
            loginCredentials,
            locale,
            marketingOptIn,
            advertisementIdentifiers,
            securityLoginCredentials: securityLoginCredentials,
            customAttributes: customAttributes,
            networkAppId: NetworkAppId
        );
        return Ask(Check(loginCredentials), WebMethod.Post, "v2", "account/recover", body, AccountCreated.Parse);
    }

    public override Task<Result<AccountUpdated, IdentityServiceError>> Attach(
        InstallCredentials? installCredentials,
        LoginCredentials loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    )
    {
        var body = RequestJson(
            loginCredentials,
            locale,
            marketingOptIn,
            installCredentials: installCredentials,
            securityLoginCredentials: securityLoginCredentials,
            customAttributes: customAttributes,
            networkAppId: NetworkAppId
        );
        return AskAsPlayer(
            CheckPlayer(installCredentials, loginCredentials),
            WebMethod.Put,
            "v2",
            "account/attach",
            body,
            AccountUpdated.Parse
        );
    }

    public override Task<Result<AccountUpdated, IdentityServiceError>> RefreshToken(
        InstallCredentials? credentials,
        string? tokenValue,
        SecurityLoginCredentials? securityLoginCredentials = null,
        string? ssoTokenValue = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    )
    {
        var checks = new MultiPreconditions();
        checks.NotNull(credentials, "credentials");
        checks.NotNull(tokenValue, "tokenValue");
        var body = RequestJson(credentials, tokenValue, securityLoginCredentials, ssoTokenValue, customAttributes);
        return Ask(checks, WebMethod.Post, "v2", "token/refresh/v2", body, AccountUpdated.Parse);
    }

    public override Task<Result<VerificationMethod, IdentityServiceError>> RequestAuthCode(
        LoginCredentials loginCredentials,
        string? locale,
        AuthContext? authContext = null
    )
    {
        var body = RequestJson(loginCredentials, locale, authContext: authContext, networkAppId: NetworkAppId);
        return Ask(
            Check(loginCredentials),
            WebMethod.Post,
            "v3",
            "auth_code/request",
            body,
            ReadVerificationMethod,
            NameOnce()
        );
    }

    public override Task<Result<VerificationMethod, IdentityServiceError>> VerifyAccount(
        LoginCredentials loginCredentials,
        string? locale,
        string? ssoTokenValue = null
    )
    {
        var body = RequestJson(
            loginCredentials,
            locale,
            authContext: AuthContext.Verify,
            ssoTokenValue: ssoTokenValue,
            networkAppId: NetworkAppId
        );
        return AskAsPlayer(
            Check(loginCredentials),
            WebMethod.Post,
            "v3",
            "auth_code/request",
            body,
            ReadVerificationMethod,
            NameOnce()
        );
    }

    public override Task<Result<AccountInfo, IdentityServiceError>> Info(
        LoginCredentials loginCredentials,
        IReadOnlyDictionary<string, string>? customAttributes = null
    )
    {
        var body = RequestJson(loginCredentials, customAttributes: customAttributes, networkAppId: NetworkAppId);
        return Ask(Check(loginCredentials), WebMethod.Put, "v2", "account/info", body, AccountInfo.Parse);
    }

    public override Task<Result<bool, IdentityServiceError>> UserAccountExists(LoginCredentials loginCredentials) =>
        Exists(loginCredentials, "user_account/exists", "user_account_exists");

    public override Task<Result<bool, IdentityServiceError>> GameAccountExists(LoginCredentials loginCredentials) =>
        Exists(loginCredentials, "account/game_account/exists", "game_account_exists");

    public override async Task<Result<IdentityServiceError>> UpdateEmail(
        LoginCredentials loginCredentials,
        InstallCredentials? installCredentials,
        string? locale
    )
    {
        var body = RequestJson(
            loginCredentials,
            locale,
            installCredentials: installCredentials,
            networkAppId: NetworkAppId
        );
        return await AskAsPlayer<Unit>(
            CheckPlayer(installCredentials, loginCredentials),
            WebMethod.Put,
            "v2",
            "user_account/email/update",
            body,
            _ => default,
            NameOnce()
        );
    }

    public override Task<Result<AccountUpdated, IdentityServiceError>> ConfirmUpdateEmail(
        LoginCredentials loginCredentials,
        InstallCredentials? installCredentials,
        IReadOnlyDictionary<string, string>? customAttributes = null
    )
    {
        var body = RequestJson(
            loginCredentials,
            installCredentials: installCredentials,
            customAttributes: customAttributes,
            networkAppId: NetworkAppId
        );
        return AskAsPlayer(
            CheckPlayer(installCredentials, loginCredentials),
            WebMethod.Post,
            "v2",
            "user_account/email/confirm_update",
            body,
            AccountUpdated.Parse
        );
    }

    public override Task<Result<InitEmailAuthResult, IdentityServiceError>> InitEmailAuth(
        string email,
        string? locale,
        string? captchaToken = null,
        AuthContext? authContext = null,
        bool requireVerification = false
    )
    {
        var body = RequestEmailAuthJson(email, null, locale, captchaToken, authContext, requireVerification);
        return Ask(new(), WebMethod.Post, "v2", "email_auth/initialize", body, InitEmailAuthResult.Parse, NameOnce());
    }

    public override Task<Result<VerifyEmailAuthResult, IdentityServiceError>> VerifyEmailAuth(
        string email,
        string? authCode,
        string? locale
    )
    {
        var body = RequestEmailAuthJson(email, authCode, locale);
        return Ask(new(), WebMethod.Post, "v2", "email_auth/verify", body, VerifyEmailAuthResult.Parse);
    }

    private static VerificationMethod ReadVerificationMethod(JsonReader? reader) =>
        IdentityServiceUtils.ReadVerificationMethod(reader, "method");

    private static MultiPreconditions Check(LoginCredentials? loginCredentials)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(loginCredentials, "loginCredentials");
        return checks;
    }

    private MultiPreconditions CheckPlayer(InstallCredentials? installCredentials, LoginCredentials? loginCredentials)
    {
        var checks = new MultiPreconditions();
        checks.HasUserAuth(serviceClient);
        checks.NotNull(installCredentials, "installCredentials");
        checks.NotNull(loginCredentials, "loginCredentials");
        return checks;
    }

    private Task<Result<bool, IdentityServiceError>> Exists(LoginCredentials credentials, string path, string key)
    {
        var body = RequestJson(credentials, networkAppId: NetworkAppId);
        return Ask(Check(credentials), WebMethod.Put, "v2", path, body, reader => ReadFlag(reader, key));
    }

    /// <summary>By it the server knows a request that comes again on a bad line, and sends one letter.</summary>
    private static Dictionary<string, string> NameOnce() =>
        new() { ["Idempotency-Key"] = Guid.NewGuid().ToString("N") };

    /// <summary>Without the session, which may be missing or out of date.</summary>
    private Task<Result<T, IdentityServiceError>> Ask<T>(
        MultiPreconditions checks,
        WebMethod method,
        string version,
        string path,
        string body,
        Func<JsonReader?, T?> parse,
        Dictionary<string, string>? headers = null
    )
        where T : notnull =>
        Answer(checks, () => serviceClient.SimpleRequestString(FullPath(version, path), method, body, headers), parse);

    private Task<Result<T, IdentityServiceError>> AskAsPlayer<T>(
        MultiPreconditions checks,
        WebMethod method,
        string version,
        string path,
        string body,
        Func<JsonReader?, T?> parse,
        Dictionary<string, string>? headers = null
    )
        where T : notnull =>
        Answer(
            checks,
            () => serviceClient.RequestString(FullPath(version, path), method, body, headers: headers),
            parse
        );

    private static async Task<Result<T, IdentityServiceError>> Answer<T>(
        MultiPreconditions checks,
        Func<Task<ServiceClientResult<string>>> ask,
        Func<JsonReader?, T?> parse
    )
        where T : notnull
    {
        if (checks.IsSuccessful)
            return await ParseIdentityServiceResponse(ask().CallbackDisposeRequestOnSuccess(), parse);
        var error = new IdentityServiceError(1, IdentityServiceErrorCategory.PreconditionFailure, checks.ErrorMessage);
        return Result<T, IdentityServiceError>.Error(error, checks.ErrorMessage);
    }

    private string FullPath(string version, string path) =>
        $"{_baseEndpointPath}/{version}/app/{serviceClient.Settings.BriskoAppId}/{path}";
}

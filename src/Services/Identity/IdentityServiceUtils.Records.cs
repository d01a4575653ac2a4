using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

// Enumerations among the members of records, and the bodies of requests.
public static partial class IdentityServiceUtils
{
    /// <summary>With the app's id in the network for the requests that name it.</summary>
    public static string RequestJson(
        LoginCredentials? loginCredentials,
        string? locale = null,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        InstallCredentials? installCredentials = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        AuthContext? authContext = null,
        string? ssoTokenValue = null,
        IReadOnlyDictionary<string, string>? customAttributes = null,
        string? networkAppId = null
    ) =>
        new RecordWriter(withSecrets: true)
            .Put("login", loginCredentials)
            .Put("security_challenge_login", securityLoginCredentials)
            .Put("locale", locale)
            .PutValue("marketing_opt_in", marketingOptIn)
            .PutValue(
                "adv_metadata",
                advertisementIdentifiers
                    ?.Select(pair => new Dictionary<string, object?>
                    {
                        ["type"] = ToServiceString(pair.Key),
                        ["id"] = pair.Value,
                    })
                    .ToList()
            )
            .Put("install_credentials", installCredentials)
            .Put("context", authContext is { } context ? AuthContextToString(context) : null)
            .Put("sso_token", ssoTokenValue)
            .PutValue("custom_attributes", customAttributes)
            .Put("network_app_id", networkAppId)
            .End()
            .ToString();

    /// <summary>For a new token.</summary>
    public static string RequestJson(
        InstallCredentials? installCredentials,
        string? tokenValue,
        SecurityLoginCredentials? securityLoginCredentials,
        string? ssoTokenValue,
        IReadOnlyDictionary<string, string>? customAttributes
    ) =>
        new RecordWriter(withSecrets: true)
            .Put("install_credentials", installCredentials)
            .Put("security_challenge_login", securityLoginCredentials)
            .Put("sso_token", ssoTokenValue)
            .Put("token", tokenValue)
            .PutValue("custom_attributes", customAttributes)
            .End()
            .ToString();

    public static string RequestEmailAuthJson(
        string? email,
        string? authCode = null,
        string? locale = null,
        string? captchaToken = null,
        AuthContext? authContext = null,
        bool requireVerification = false
    ) =>
        new RecordWriter(withSecrets: true)
            .Put("email", email)
            .Put("auth_code", authCode)
            .Put("locale", locale)
            .Put("captcha_token", captchaToken)
            .Put("context", authContext is { } context ? AuthContextToString(context) : null)
            .PutValue("require_email_verification", requireVerification ? true : null)
            .End()
            .ToString();

    internal static SortedSet<AuthenticationMethod> ReadAuthenticationContexts(RecordReader json, string record)
    {
        var methods = new SortedSet<AuthenticationMethod>();
        foreach (var text in json.Texts("auth_context"))
            if (LoginTypes.TryGetValue(text, out var method))
                methods.Add(method);
            else
                Log.Warn("Unknown AuthenticationContext '{0}' in parsing {1}", text, record);
        return methods;
    }

    internal static List<string> ToServiceStrings(IEnumerable<AuthenticationMethod> methods) =>
        [.. methods.Select(ToServiceString)];

    internal static bool ReadFlag(JsonReader? reader, string key) =>
        RecordReader.Read(reader, json => new Box<bool>(json.Flag(key)))?.Value ?? false;

    internal static VerificationMethod ReadVerificationMethod(JsonReader? reader, string key) =>
        RecordReader.Read(reader, json => new Box<VerificationMethod?>(ReadVerificationMethod(json, key)))?.Value
        ?? VerificationMethod.Code;

    internal static VerificationMethod? ReadVerificationMethod(RecordReader json, string key) =>
        json.Text(key) is { } text ? StringToVerificationMethod(text) : null;

    internal static PasswordType? ReadPasswordType(string? text)
    {
        if (
            Enum.GetValues<PasswordType>().Cast<PasswordType?>().FirstOrDefault(type => type.ToString() == text) is
            { } known
        )
            return known;
        if (text != null)
            Log.Info("Unknown value '{0}' in parsing emailPassword type", text);
        return null;
    }

    private sealed record Box<T>(T Value);
}

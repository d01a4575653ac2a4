using System.Collections.Frozen;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

// What the identity service calls things.
public static partial class IdentityServiceUtils
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForType(typeof(IdentityServiceUtils));

    /// <summary>The network is null where there is none of that name.</summary>
    private static readonly FrozenDictionary<AuthenticationMethod, (string Name, Snid? Snid)> Methods = new Dictionary<
        AuthenticationMethod,
        (string, Snid?)
    >
    {
        [AuthenticationMethod.BriskoSso] = ("SSO", Snid.BriskoLogin),
        [AuthenticationMethod.BriskoEmailUnverified] = ("EMAIL_UNVERIFIED", Snid.BriskoLogin),
        [AuthenticationMethod.BriskoEmailAuthCode] = ("EMAIL_AUTHCODE", Snid.BriskoLogin),
        [AuthenticationMethod.BriskoEmailPassword] = ("EMAIL_PASSWORD", Snid.BriskoLogin),
        [AuthenticationMethod.BriskoPhone] = ("PHONE", Snid.BriskoLogin),
        [AuthenticationMethod.Facebook] = ("FB", Snid.Facebook),
        [AuthenticationMethod.AppleGameCenter] = ("AGC", Snid.AppleGameCenter),
        [AuthenticationMethod.GooglePlayGames] = ("GPG", Snid.GoogleGames),
        [AuthenticationMethod.LegacyAnon] = ("ANON", null),
        [AuthenticationMethod.SignInWithApple] = ("SIWA", null),
        [AuthenticationMethod.SignInWithGoogle] = ("GOOGLE", Snid.SignInWithGoogle),
        [AuthenticationMethod.Line] = ("LINE", Snid.Line),
        [AuthenticationMethod.WebSession] = ("WEB_SESSION", null),
        [AuthenticationMethod.LinkingSession] = ("LINKING_SESSION", null),
        [AuthenticationMethod.Steam] = ("STEAM", Snid.Steam),
        [AuthenticationMethod.EmailToken] = ("EMAIL_TOKEN", Snid.BriskoLogin),
        [AuthenticationMethod.SNUID] = ("SNUID", null),
        [AuthenticationMethod.InstallCredentials] = ("INSTALL_CREDENTIALS", null),
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<SecurityLoginType, string> SecurityLoginTypes = new Dictionary<
        SecurityLoginType,
        string
    >
    {
        [SecurityLoginType.BriskoEmailAuth] = "EMAIL_AUTHCODE",
        [SecurityLoginType.BriskoEmailPassword] = "EMAIL_PASSWORD",
        [SecurityLoginType.Facebook] = "FB",
        [SecurityLoginType.Captcha] = "CAPTCHA",
        [SecurityLoginType.BriskoEmailToken] = "EMAIL_TOKEN",
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<AuthContext, string> AuthContexts = new Dictionary<AuthContext, string>
    {
        [AuthContext.Create] = "CREATE",
        [AuthContext.Recover] = "RECOVER",
        [AuthContext.SecurityChallenge] = "SECURITY_CHALLENGE",
        [AuthContext.ChangeEmail] = "CHANGE_EMAIL",
        [AuthContext.Verify] = "VERIFY",
        [AuthContext.CreateOrRecover] = "CREATE_OR_RECOVER",
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<AdvertisementIdentitifer, string> AdvertisementIdentifiers =
        new Dictionary<AdvertisementIdentitifer, string>
        {
            [AdvertisementIdentitifer.Idfa] = "idfa",
            [AdvertisementIdentitifer.Idfv] = "idfv",
            [AdvertisementIdentitifer.AndroidId] = "android_id",
            [AdvertisementIdentitifer.GoogleAdvertisingId] = "goog_adv_id",
        }.ToFrozenDictionary();

    /// <summary>
    /// The methods that a token can name. The service is told "GPG" but says "GG", and never says "ANON".
    /// </summary>
    public static FrozenDictionary<string, AuthenticationMethod> LoginTypes { get; } =
        Methods
            .Where(method => method.Key != AuthenticationMethod.LegacyAnon)
            .ToFrozenDictionary(
                method => method.Key == AuthenticationMethod.GooglePlayGames ? "GG" : method.Value.Name,
                method => method.Key
            );

    public static FrozenDictionary<string, SecurityLoginType> SecurityChallengeLoginTypes { get; } =
        SecurityLoginTypes.ToFrozenDictionary(type => type.Value, type => type.Key);

    public static string ToServiceString(AuthenticationMethod method) =>
        Methods.TryGetValue(method, out var known) ? known.Name : Unknown(method, nameof(AuthenticationMethod));

    public static string ToServiceString(SecurityLoginType type) =>
        SecurityLoginTypes.GetValueOrDefault(type) ?? Unknown(type, nameof(SecurityLoginType));

    public static string ToServiceString(AdvertisementIdentitifer identifier) =>
        AdvertisementIdentifiers.GetValueOrDefault(identifier) ?? Unknown(identifier, nameof(AdvertisementIdentitifer));

    public static string AuthContextToString(AuthContext context)
    {
        if (AuthContexts.TryGetValue(context, out var text))
            return text;
        Log.Error("Unknown AuthenticationContext {0}, returning SECURITY_CHALLENGE", context);
        return AuthContexts[AuthContext.SecurityChallenge];
    }

    public static string VerificationMethodToString(VerificationMethod method) =>
        method == VerificationMethod.Link ? "link" : "code";

    public static VerificationMethod StringToVerificationMethod(string? text)
    {
        if (text == "link")
            return VerificationMethod.Link;
        if (text != "code")
            Log.Error("Unknown JSON string {0} for VerificationMethod, returning {1}", text, VerificationMethod.Code);
        return VerificationMethod.Code;
    }

    public static Snid ToSnid(AuthenticationMethod method)
    {
        if (Methods.GetValueOrDefault(method).Snid is { } snid)
            return snid;
        Log.Error("Unknown AuthenticationMethod {0}, returning Snid.BriskoLogin", method);
        return Snid.BriskoLogin;
    }

    private static string Unknown<T>(T value, string kind)
    {
        Log.Error("Unknown {1} {0}, returning empty string", value, kind);
        return "";
    }
}

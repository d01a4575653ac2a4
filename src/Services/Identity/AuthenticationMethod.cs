namespace Brisko.Plenk.Services.Identity;

/// <summary>How a player proves who he is.</summary>
public enum AuthenticationMethod
{
    BriskoSso = 0,
    BriskoEmailUnverified = 1,
    BriskoEmailAuthCode = 2,
    BriskoEmailPassword = 3,
    BriskoPhone = 4,
    Facebook = 5,
    AppleGameCenter = 6,
    GooglePlayGames = 7,
    LegacyAnon = 8,
    SignInWithApple = 9,
    SignInWithGoogle = 10,
    Line = 11,
    WebSession = 12,
    LinkingSession = 13,
    Steam = 14,

    /// <summary>The token that the identity service gave for a code from an e-mail.</summary>
    EmailToken = 15,

    SNUID = 16,
    InstallCredentials = 17,
}

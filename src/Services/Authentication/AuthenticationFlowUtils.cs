using System.Net.Mail;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

public static partial class AuthenticationFlowUtils
{
    /// <summary>Whether the text is a bare address, without a name, comments or blanks around it.</summary>
    public static bool IsValidEmail(string? text) =>
        MailAddress.TryCreate(text, out var address) && address.Address == text;

    /// <summary>Whether the method proves a person, and not only an install.</summary>
    public static bool IsUserAccountLevel(AuthenticationMethod method) =>
        IsBriskoEmailAccount(method)
        || method
            is AuthenticationMethod.BriskoSso
                or AuthenticationMethod.Facebook
                or AuthenticationMethod.SignInWithApple
                or AuthenticationMethod.SignInWithGoogle
                or AuthenticationMethod.WebSession
                or AuthenticationMethod.LinkingSession;

    public static bool IsBriskoEmailAccount(AuthenticationMethod method) =>
        method
            is AuthenticationMethod.BriskoEmailUnverified
                or AuthenticationMethod.BriskoEmailAuthCode
                or AuthenticationMethod.BriskoEmailPassword
                or AuthenticationMethod.EmailToken;
}

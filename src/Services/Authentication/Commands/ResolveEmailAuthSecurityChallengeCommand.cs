using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Passes a security challenge with a code that is sent to the address.</summary>
internal sealed class ResolveEmailAuthSecurityChallengeCommand(string email)
    : IdentityCommandBase<SecurityLoginCredentials>(IdentityErrorCategory.AuthenticationSecret)
{
    protected override async Task<Result<SecurityLoginCredentials, IdentityErrorInfo>> OnExecute()
    {
        var begun = await Launch(
            new InitEmailAuthCommand(email, AuthContext.SecurityChallenge, "Resolving security challenge")
        );
        if (!begun.IsSuccessful)
            return Error(begun);
        if (!begun.SuccessValue.RequireVerification)
            return Error(IdentityError.ServerInternal, "Unverified email is not allowed for changing email.");

        var proof = await Launch(new PromptEmailVerificationCommand(email, AuthContext.SecurityChallenge));
        return proof.IsSuccessful
            ? Success(
                new SecurityLoginCredentials(SecurityLoginType.BriskoEmailToken, email, proof.SuccessValue.Secret)
            )
            : Error(
                IdentityError.Canceled,
                "User canceled submitting an auth code.",
                new LoginCredentials(AuthenticationMethod.BriskoEmailUnverified, email)
            );
    }
}

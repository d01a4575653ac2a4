using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// Lets the player prove the address of the account that he is logged in to. He may put it off, unless it is what he came
/// for.
/// </summary>
/// <param name="verificationMethod">What the service sent; null for nothing.</param>
internal sealed class VerifyEmailLinkOrCodeCommand(
    VerificationMethod? verificationMethod,
    LoginCredentials login,
    AuthContext authContext
) : AccountCommandBase(IdentityErrorCategory.EmailVerification)
{
    private bool IsOptional => authContext != AuthContext.Verify;

    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (Account is not { } account)
            return Error(IdentityError.NotLoggedIn);
        switch (verificationMethod)
        {
            case null:
                return IsOptional ? Success(account) : Error(IdentityError.Preconditions);

            case VerificationMethod.Link:
                Tracking.EmailLink();
                await CallbackMapper.OnVerificationLinkSent(login.Identifier!);
                Tracking.EmailLink();
                return Success(account);

            default:
                var code = await Launch(new PromptAuthCodeLoopCommand(login.Identifier!, authContext));
                if (!code.IsSuccessful)
                    return IsOptional ? Success(account) : Error(IdentityError.Canceled);
                var proof = new SecurityLoginCredentials(
                    SecurityLoginType.BriskoEmailAuth,
                    login.Identifier,
                    code.SuccessValue.Secret
                );
                return await Launch(new LoginAccountCommand(account, proof));
        }
    }
}

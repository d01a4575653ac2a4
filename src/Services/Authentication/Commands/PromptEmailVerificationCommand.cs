using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>The code proves the address, and is exchanged for a token to log in with.</summary>
internal sealed class PromptEmailVerificationCommand(string email, AuthContext authContext)
    : AuthCodePromptBase(IdentityErrorCategory.EmailVerification, AuthenticationMethod.EmailToken, email, authContext)
{
    private readonly string _email = email;
    private readonly AuthContext _authContext = authContext;

    protected override async Task<Result<LoginCredentials, IdentityErrorInfo>> Submit(LoginCredentials credentials)
    {
        var result = await IdentityService.VerifyEmailAuth(_email, credentials.Secret, Settings.Locale());
        return result.IsSuccessful
            ? Success(credentials with { Secret = result.SuccessValue.Token })
            : await Refuse(result.ErrorInfo.Error);
    }

    protected override async Task<Result<IdentityErrorInfo>> RequestAuthCode()
    {
        var result = await Launch(new InitEmailAuthCommand(_email, _authContext, "Requesting another code"));
        return !result.IsSuccessful || result.SuccessValue.RequireVerification
            ? result
            : Error(IdentityError.ServerInternal, "RequireVerification is false in response.");
    }
}

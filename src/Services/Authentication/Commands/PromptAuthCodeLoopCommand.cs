using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>The code itself is what the player logs in with.</summary>
internal sealed class PromptAuthCodeLoopCommand(string email, AuthContext authContext)
    : AuthCodePromptBase(
        IdentityErrorCategory.AuthenticationSecret,
        AuthenticationMethod.BriskoEmailUnverified,
        email,
        authContext
    )
{
    private readonly string _email = email;
    private readonly AuthContext _authContext = authContext;

    protected override async Task<Result<LoginCredentials, IdentityErrorInfo>> Submit(LoginCredentials credentials)
    {
        var result = await IdentityService.Info(credentials, Settings.CustomAttributes);
        return result.IsSuccessful ? Success(credentials) : await Refuse(result.ErrorInfo.Error);
    }

    protected override async Task<Result<IdentityErrorInfo>> RequestAuthCode()
    {
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailUnverified, _email);
        var result =
            _authContext == AuthContext.Verify
                ? await IdentityService.VerifyAccount(login, Settings.Locale())
                : await IdentityService.RequestAuthCode(login, Settings.Locale(), _authContext);
        if (!result.IsSuccessful)
            return Error(result.ErrorInfo.Error);
        return result.SuccessValue == VerificationMethod.Code
            ? Success(login)
            : Error(
                IdentityError.VerificationMethodInvalid,
                $"Wrong Verification method in response: {result.SuccessValue}"
            );
    }
}

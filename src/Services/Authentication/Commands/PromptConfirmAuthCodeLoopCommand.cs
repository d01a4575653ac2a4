using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>The code gives the account its new address.</summary>
internal sealed class PromptConfirmAuthCodeLoopCommand(string email)
    : AuthCodePromptBase(
        IdentityErrorCategory.AuthenticationSecret,
        AuthenticationMethod.BriskoEmailUnverified,
        email,
        AuthContext.ChangeEmail
    )
{
    private readonly string _email = email;

    protected override async Task<Result<LoginCredentials, IdentityErrorInfo>> Submit(LoginCredentials credentials)
    {
        if (Account is not { } account)
            return Error(IdentityError.NotLoggedIn);
        Tracking.EmailEditVerifyAction(TrackPromptAction.Submit);
        var result = await IdentityService.ConfirmUpdateEmail(
            credentials,
            account.InstallCredentials,
            Settings.CustomAttributes
        );
        if (!result.IsSuccessful)
        {
            Tracking.EmailEditVerifyAction(TrackPromptAction.Fail, result.ErrorInfo.Error.Category.ToString());
            return await Refuse(result.ErrorInfo.Error);
        }
        Log<AuthenticationFlow>.Info("account updated and verified: {0}", result.SuccessValue);
        if (AccountDetails.From(result.SuccessValue, account) is not { } updated)
            return Error(IdentityError.ServerResponseInvalid);
        Context.SaveAndSetSession(updated);
        Tracking.EmailEditVerifyAction(TrackPromptAction.Success);
        return Success(credentials);
    }

    protected override async Task<Result<IdentityErrorInfo>> RequestAuthCode()
    {
        Tracking.EmailEditVerifyAction(TrackPromptAction.Resend);
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailUnverified, _email);
        var result = await IdentityService.UpdateEmail(login, Account?.InstallCredentials, Settings.Locale());
        return result.IsSuccessful ? Success(login) : Error(result.ErrorInfo.Error);
    }
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Proves the address that the player gave earlier.</summary>
internal sealed class VerifyAccountCommand() : AccountCommandBase(IdentityErrorCategory.EmailVerification)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (Account is not { UserAccount.Email: { } email } account)
            return Error(IdentityError.Preconditions);
        if (email.Verified)
            return Error(IdentityError.AlreadyVerified);

        Track(TrackPromptAction.Submit);
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailAuthCode, email.Id);
        var result = await IdentityService.VerifyAccount(login, Settings.Locale(), account.SsoToken?.Token);
        if (!result.IsSuccessful)
        {
            var error = result.ErrorInfo.Error;
            Track(TrackPromptAction.Fail, error.Category.ToString());
            return Error(error, $"Verify account failed at requesting AuthCode - {error.Category}");
        }
        Track(TrackPromptAction.Success, result.SuccessValue.ToString());
        return await Launch(new VerifyEmailLinkOrCodeCommand(result.SuccessValue, login, AuthContext.Verify));
    }

    private void Track(TrackPromptAction action, string? context = null) =>
        Tracking.FlowStep(TrackIrvoAccount.UserAccount, TrackFlowState.Verify, action, context);
}

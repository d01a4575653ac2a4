using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <param name="login">Null for an account that only this install can log in to.</param>
internal sealed class CreateNewAccountCommand(LoginCredentials? login, SecurityLoginCredentials? security = null)
    : AccountCommandBase(IdentityErrorCategory.AccountCreation)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        Track(TrackPromptAction.Submit);
        var result = await IdentityService.Create(
            login,
            Settings.Locale(),
            securityLoginCredentials: security,
            customAttributes: Settings.CustomAttributes
        );
        if (!result.IsSuccessful)
            return await Fail(result.ErrorInfo.Error);

        var created = result.SuccessValue;
        Track(TrackPromptAction.Success);
        Log<AuthenticationFlow>.Info("secure account created: {0}", created);
        var account = SaveAndSetSession(AccountDetails.From(created));
        return account.IsSuccessful && login?.Type == AuthenticationMethod.BriskoEmailUnverified
            ? await Launch(new VerifyEmailLinkOrCodeCommand(created.VerificationMethod, login, AuthContext.Create))
            : account;
    }

    private async Task<Result<AccountDetails, IdentityErrorInfo>> Fail(IdentityServiceError error)
    {
        if (error.Category != IdentityServiceErrorCategory.SecurityChallenge)
        {
            Track(TrackPromptAction.Fail, error.Category.ToString());
            return Error(error, $"Create account failed: {error.Category}", login);
        }

        Track(TrackPromptAction.Cancel);
        var proof = await ResolveSecurityChallenge(error, login);
        if (proof.IsSuccessful)
            return await Launch(new CreateNewAccountCommand(login, proof.SuccessValue));
        Track(TrackPromptAction.Fail, proof.ErrorInfo.Error.IdentityError.ToString());
        return Error(proof);
    }

    private void Track(TrackPromptAction action, string? context = null)
    {
        if (login == null)
            Tracking.FlowStep(TrackIrvoAccount.GameAccount, TrackFlowState.Create, action, context);
        else
            Tracking.FlowStep(login.Type, TrackFlowState.Create, action, context);
    }
}

using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Logs this install in to an account that exists.</summary>
internal sealed class RecoverExistingAccountCommand(
    LoginCredentials login,
    SecurityLoginCredentials? security = null,
    bool createGameAccountIfNotFound = false
) : AccountCommandBase(IdentityErrorCategory.AccountRecovery)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (AuthenticationFlowUtils.IsBriskoEmailAccount(login.Type) && string.IsNullOrWhiteSpace(login.Secret))
        {
            Log<AuthenticationFlow>.Error("Invalid login credentials {0} for account recovery.", login);
            Track(TrackPromptAction.Fail, "Invalid login credentials");
            return Error(IdentityError.Unknown, "Invalid login credentials for account recovery.", login);
        }

        Track(TrackPromptAction.Submit);
        var result = await IdentityService.Recover(
            login,
            Settings.Locale(),
            securityLoginCredentials: security,
            customAttributes: Settings.CustomAttributes
        );
        if (!result.IsSuccessful)
            return await Fail(result.ErrorInfo.Error);
        Log<AuthenticationFlow>.Info("account recovered: {0}", result.SuccessValue);
        Track(TrackPromptAction.Success);
        return SaveAndSetSession(AccountDetails.From(result.SuccessValue));
    }

    private async Task<Result<AccountDetails, IdentityErrorInfo>> Fail(IdentityServiceError error)
    {
        switch (error.Category)
        {
            case IdentityServiceErrorCategory.NotFound when createGameAccountIfNotFound:
                return await Launch(new CreateNewAccountCommand(login, security));

            case IdentityServiceErrorCategory.SecurityChallenge:
                var proof = await ResolveSecurityChallenge(error);
                if (proof.IsSuccessful)
                {
                    Track(TrackPromptAction.Cancel);
                    return await Launch(new RecoverExistingAccountCommand(login, proof.SuccessValue));
                }
                Track(TrackPromptAction.Fail, proof.ErrorInfo.Error.IdentityError.ToString());
                return Error(proof);

            case IdentityServiceErrorCategory.InvalidPassword:
                const string message = "Recover account failed - invalid password";
                return Error(new IdentityErrorInfo(error, IdentityErrorCategory.InvalidPassword, message, login));

            default:
                Log<AuthenticationFlow>.Info("Recover account with {0} failed with: {1}.", login.Type, error.Category);
                Track(TrackPromptAction.Fail, error.Category.ToString());
                return Error(error, $"Error while attempting to recover the account: {error.Category}", login);
        }
    }

    private void Track(TrackPromptAction action, string? context = null) =>
        Tracking.FlowStep(login.Type, TrackFlowState.AccountRecovery, action, context);
}

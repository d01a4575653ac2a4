using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Logs in to the account that the credentials belong to, or gives them one.</summary>
internal sealed class CreateOrRecoverAccountCommand(LoginCredentials login, bool createGameAccountIfNotFound)
    : AccountCommandBase(IdentityErrorCategory.AccountCreation)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (!createGameAccountIfNotFound)
            return await Launch(new RecoverExistingAccountCommand(login));
        if (login.Type == AuthenticationMethod.BriskoEmailUnverified)
            return await Launch(new CreateNewAccountCommand(login));

        var exists = await IdentityService.GameAccountExists(login);
        if (!exists.IsSuccessful)
        {
            var error = exists.ErrorInfo.Error;
            return Error(error, $"GameAccountExists() request failed: {error.Category}", login);
        }
        if (!exists.SuccessValue)
            return await Launch(new CreateNewAccountCommand(login));
        Tracking.FlowStep(login.Type, TrackFlowState.AccountRecovery, TrackPromptAction.View);
        return await Launch(new RecoverExistingAccountCommand(login, createGameAccountIfNotFound: true));
    }
}

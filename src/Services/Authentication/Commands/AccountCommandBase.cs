using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>An operation that ends with an account logged in.</summary>
internal abstract class AccountCommandBase(IdentityErrorCategory category)
    : IdentityCommandBase<AccountDetails>(category)
{
    /// <param name="account">Null when the service left out a part, and then nothing changes.</param>
    protected Result<AccountDetails, IdentityErrorInfo> SaveAndSetSession(AccountDetails? account)
    {
        if (account == null)
            return Error(IdentityError.ServerResponseInvalid, "The service's answer lacks a part of the account.");
        Context.SaveAndSetSession(account);
        return Success(account);
    }

    /// <summary>Goes on with the credentials that the player gets for proving his address.</summary>
    protected async Task<Result<AccountDetails, IdentityErrorInfo>> UseVerifiedEmail(
        LoginCredentials login,
        AuthContext authContext,
        Func<LoginCredentials, Task<Result<AccountDetails, IdentityErrorInfo>>> use
    )
    {
        if (string.IsNullOrEmpty(login.Identifier))
            return Error(IdentityError.Preconditions);
        var verification = await Launch(new VerifyEmailCommand(login.Identifier, authContext));
        if (!verification.IsSuccessful)
            return Error(verification);

        var (verified, creatingAccount, optIn) = verification.SuccessValue;
        Tracking.FlowStep(verified.Type, TrackFlowState.Create, TrackPromptAction.Submit);
        var result = await use(verified);
        if (result.IsSuccessful)
        {
            Tracking.FlowStep(
                verified.Type,
                TrackFlowState.Create,
                TrackPromptAction.Success,
                AuthenticationFlowTracking.OptInDecisionContext(optIn)
            );
            if (creatingAccount)
                Context.SetEmailOptIn(optIn);
        }
        else
            Tracking.FlowStep(
                verified.Type,
                TrackFlowState.Create,
                TrackPromptAction.Fail,
                result.ErrorInfo.Error.IdentityError.ToString()
            );
        return result;
    }
}

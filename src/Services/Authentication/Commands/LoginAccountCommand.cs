using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Logs in to an account that the device knows, by renewing its token.</summary>
internal sealed class LoginAccountCommand(AccountDetails account, SecurityLoginCredentials? security = null)
    : AccountCommandBase(IdentityErrorCategory.Login)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        var before = Account;
        Track(TrackPromptAction.Submit);
        var result = await IdentityService.RefreshToken(
            account.InstallCredentials,
            account.IrvoToken.Token,
            security,
            account.SsoToken?.Token,
            Settings.CustomAttributes
        );
        // Whoever logged in or out while the service took its time must not find this account in his place.
        if (!ReferenceEquals(Account, before))
            return Account is { } current
                ? Success(current)
                : Error(IdentityError.Canceled, "The player logged out in the meantime.");
        if (!result.IsSuccessful)
            return await Fail(result.ErrorInfo.Error);
        Track(TrackPromptAction.Success);
        return SaveAndSetSession(AccountDetails.From(result.SuccessValue, account));
    }

    private async Task<Result<AccountDetails, IdentityErrorInfo>> Fail(IdentityServiceError error)
    {
        if (error.Category == IdentityServiceErrorCategory.SecurityChallenge)
        {
            Track(TrackPromptAction.Cancel);
            var proof = await ResolveSecurityChallenge(error);
            return proof.IsSuccessful
                ? await Launch(new LoginAccountCommand(account, proof.SuccessValue))
                : Error(proof);
        }

        if (
            error.Category
            is IdentityServiceErrorCategory.NotFound
                or IdentityServiceErrorCategory.InvalidInstallCredentials
        )
            Retire();
        Track(TrackPromptAction.Fail, error.Category.ToString());
        return Error(error, $"Token issue failed: {error.Category}");
    }

    private void Retire()
    {
        Context.Retire(account);
        if (Account?.InstallCredentials.Identifier == account.InstallCredentials.Identifier)
            Context.ClearSession();
    }

    private void Track(TrackPromptAction action, string? context = null) =>
        Tracking.FlowStep(TrackIrvoAccount.GameAccount, TrackFlowState.Refresh, action, context);
}

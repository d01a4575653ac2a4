using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// Attaches a login to the account. One that belongs to somebody else is a conflict, after which the player may go on as
/// that one; so its provider stays logged in.
/// </summary>
internal sealed class AttachByCredentialsCommand(LoginCredentials login, SecurityLoginCredentials? security = null)
    : AccountCommandBase(IdentityErrorCategory.Attach)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (Account is not { } account)
            return Error(IdentityError.Preconditions);
        var result = await IdentityService.Attach(
            account.InstallCredentials,
            login,
            Settings.Locale(),
            securityLoginCredentials: security,
            customAttributes: Settings.CustomAttributes
        );
        var attached = result.IsSuccessful
            ? await Succeed(result.SuccessValue, account)
            : await Fail(result.ErrorInfo.Error, account);
        if (!attached.IsSuccessful && attached.ErrorInfo.Error.IdentityError != IdentityError.AttachConflict)
            await LogOutOfChannel();
        return attached;
    }

    private async Task<Result<AccountDetails, IdentityErrorInfo>> Succeed(
        AccountUpdated updated,
        AccountDetails account
    )
    {
        Log<AuthenticationFlow>.Info("account secured: {0}", updated);
        var saved = SaveAndSetSession(AccountDetails.From(updated, account));
        if (!saved.IsSuccessful || login.Type != AuthenticationMethod.BriskoEmailUnverified)
            return saved;
        var verified = await Launch(
            new VerifyEmailLinkOrCodeCommand(updated.VerificationMethod, login, AuthContext.Create)
        );
        return verified.IsSuccessful ? verified : Error(verified.ErrorInfo.Error with { LoginCredentials = login });
    }

    private async Task<Result<AccountDetails, IdentityErrorInfo>> Fail(
        IdentityServiceError error,
        AccountDetails account
    )
    {
        switch (error.Category)
        {
            case IdentityServiceErrorCategory.ExtLoginAttachedToDifferentAccount:
            case IdentityServiceErrorCategory.LoginAttachedToDifferentUserAccount:
                var owner = ReadDetail(error, AttachConflictDetails.Parse)?.RemotePlayerId;
                Log<AuthenticationFlow>.Info("Attach failed due to conflicting game state for player ID: {0}", owner);
                var conflict = $"Attach failed due to conflicting game state with {error.Category}";
                return Error(new IdentityErrorInfo(error, IdentityErrorCategory.Attach, conflict, login, owner));

            case IdentityServiceErrorCategory.AuthMethodAlreadyAttached:
                return await IsAttachedHere(account)
                    ? Success(account)
                    : Error(error, "Login already bound to account under different snuid.", login);

            case IdentityServiceErrorCategory.SecurityChallenge:
                var proof = await ResolveSecurityChallenge(error);
                return proof.IsSuccessful
                    ? await Launch(new AttachByCredentialsCommand(login, proof.SuccessValue))
                    : Error(proof);

            default:
                return Error(error, $"Attach failed with: {error.Message}", login);
        }
    }

    private async Task<bool> IsAttachedHere(AccountDetails account)
    {
        if (account.UserAccount is not { } user)
            return false;
        var info = await IdentityService.Info(login, Settings.CustomAttributes);
        return info.IsSuccessful && info.SuccessValue.UserAccount?.Id == user.Id;
    }

    private Task LogOutOfChannel() => Context.FindChannel(login.Type)?.Logout() ?? Task.CompletedTask;
}

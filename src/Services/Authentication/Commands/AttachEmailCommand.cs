using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Proves an address and attaches it, or goes on with the account that it has or gets.</summary>
internal sealed class AttachEmailCommand(LoginCredentials login, AuthContext authContext, Func<bool>? beginsAnew)
    : AccountCommandBase(IdentityErrorCategory.Attach)
{
    protected override Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute() =>
        UseVerifiedEmail(login, authContext, verified =>
            beginsAnew?.Invoke() == true
                ? new RecoverExistingAccountCommand(verified, createGameAccountIfNotFound: true)
                : new AttachByCredentialsCommand(verified)
        );
}

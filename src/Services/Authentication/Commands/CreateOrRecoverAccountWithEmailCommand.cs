using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Proves the address first.</summary>
internal sealed class CreateOrRecoverAccountWithEmailCommand(LoginCredentials login, bool createGameAccountIfNotFound)
    : AccountCommandBase(IdentityErrorCategory.AccountCreation)
{
    protected override Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute() =>
        UseVerifiedEmail(login, AuthContext.CreateOrRecover, verified =>
            Launch(new CreateOrRecoverAccountCommand(verified, createGameAccountIfNotFound))
        );
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Proves an address and attaches it, or goes on with the account that it has or gets.</summary>
internal sealed class AttachEmailCommand(LoginCredentials login, AuthContext authContext, Func<AddressUse>? use)
    : AccountCommandBase(IdentityErrorCategory.Attach)
{
    protected override Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute() =>
        UseVerifiedEmail(login, authContext, async verified => use?.Invoke() switch
            {
                AddressUse.Conflict => Error(
                    IdentityError.AttachConflict,
                    "The address is another player's.",
                    verified
                ),
                AddressUse.OwnAccount => await Launch(
                    new RecoverExistingAccountCommand(verified, createGameAccountIfNotFound: true)
                ),
                _ => await Launch(new AttachByCredentialsCommand(verified)),
            });
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Proves an address and attaches it.</summary>
internal sealed class AttachEmailCommand(LoginCredentials login, AuthContext authContext)
    : AccountCommandBase(IdentityErrorCategory.Attach)
{
    protected override Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute() =>
        UseVerifiedEmail(login, authContext, verified => new AttachByCredentialsCommand(verified));
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Gives the account a new address, once the player has proved that it is his.</summary>
internal sealed class UpdateEmailCommand(LoginCredentials login) : AccountCommandBase(IdentityErrorCategory.EmailUpdate)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (Account is not { } account || !account.HasUserAccountAuthContext())
            return Error(IdentityError.Preconditions, "Only an owner who has proved himself changes the address.");

        var result = await IdentityService.UpdateEmail(login, account.InstallCredentials, Settings.Locale());
        if (!result.IsSuccessful)
            return result.ErrorInfo.Error.Category == IdentityServiceErrorCategory.AccessDenied
                ? Error(
                    IdentityError.Preconditions,
                    "UpdateEmail failed: Attempt to update an unverified email.",
                    login
                )
                : Error(result.ErrorInfo.Error, $"UpdateEmail failed: {result.ErrorInfo.Error.Message}", login);

        var confirmed = await Launch(new PromptConfirmAuthCodeLoopCommand(login.Identifier!));
        return confirmed.IsSuccessful && Account is { } updated
            ? Success(updated)
            : Error(IdentityError.Canceled, "User canceled getting an auth code", login);
    }
}

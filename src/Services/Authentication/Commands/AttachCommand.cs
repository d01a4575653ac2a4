using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Gives the player who is logged in another way to log in.</summary>
internal sealed class AttachCommand(AuthenticationMethod method, AuthContext authContext, Func<AddressUse>? use = null)
    : AccountCommandBase(IdentityErrorCategory.Attach)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (Account == null)
            return Error(IdentityError.Preconditions);
        if (AuthenticationFlowUtils.IsBriskoEmailAccount(method))
        {
            var result =
                authContext == AuthContext.AttributeEmail
                    ? await CallbackMapper.OnPromptEmailAttribution(null, AttachEmail)
                    : await CallbackMapper.OnPromptUserAccountLogin(method, AttachEmail);
            return result.IsSuccessful
                ? result
                : Error(result.ErrorInfo.Error with { Category = IdentityErrorCategory.Attach });
        }

        var credentials = await Launch(new ChannelCredentialsCommand(method, IdentityErrorCategory.Attach));
        return credentials.IsSuccessful
            ? await Launch(new AttachByCredentialsCommand(credentials.SuccessValue))
            : Error(credentials);
    }

    private Task<Result<AccountDetails, IdentityErrorInfo>> AttachEmail(LoginCredentials login) =>
        Launch(new AttachEmailCommand(login, authContext, use));
}

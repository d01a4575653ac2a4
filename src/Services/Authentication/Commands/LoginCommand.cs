using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Logs in by a method that must first give credentials.</summary>
internal sealed class LoginCommand(AuthenticationMethod method, bool createGameAccountIfNotFound)
    : AccountCommandBase(IdentityErrorCategory.Login)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (AuthenticationFlowUtils.IsBriskoEmailAccount(method))
            return await CallbackMapper.OnPromptUserAccountLogin(method, login =>
                Launch(new CreateOrRecoverAccountWithEmailCommand(login, createGameAccountIfNotFound))
            );

        var credentials = await Launch(new ChannelCredentialsCommand(method, IdentityErrorCategory.Login));
        return credentials.IsSuccessful
            ? await Launch(new CreateOrRecoverAccountCommand(credentials.SuccessValue, createGameAccountIfNotFound))
            : Error(credentials);
    }
}

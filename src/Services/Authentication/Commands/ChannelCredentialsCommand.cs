using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Takes credentials from another provider, or from another app of the maker on this device.</summary>
internal sealed class ChannelCredentialsCommand(AuthenticationMethod method, IdentityErrorCategory category)
    : IdentityCommandBase<LoginCredentials>(category)
{
    protected override async Task<Result<LoginCredentials, IdentityErrorInfo>> OnExecute()
    {
        if (method == AuthenticationMethod.BriskoSso)
            return Context.SsoTokenStore.Get() is { } stored
                ? Success(new LoginCredentials(method, Secret: stored.SsoToken.Token))
                : Error(IdentityError.LoginNotAvailable);
        if (Context.FindChannel(method) is not { } channel)
            return Error(IdentityError.ChannelNotConfigured);

        var login = await channel.Login();
        if (login.IsSuccessful)
            return Success(login.SuccessValue);
        var failure = login.ErrorInfo.Error;
        return failure.LoginChannelFailure switch
        {
            LoginChannelFailure.Canceled => Error(
                IdentityError.Canceled,
                $"login {method} canceled login",
                failure.LoginCredentials
            ),
            LoginChannelFailure.NotSupported => Error(
                IdentityError.ChannelNotConfigured,
                $"login {method} not supported",
                failure.LoginCredentials
            ),
            _ => Error(IdentityError.ChannelLoginFailed, $"login {method} failed to login", failure.LoginCredentials),
        };
    }
}

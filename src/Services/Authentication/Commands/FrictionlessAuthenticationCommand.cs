using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// Looks for a login that the device has already and lets the app choose it; otherwise the player gets a new account.
/// </summary>
internal sealed class FrictionlessAuthenticationCommand() : AccountCommandBase(IdentityErrorCategory.Login)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if ((await FindSsoLogin() ?? await FindChannelLogin()) is not { } login)
            return await Launch(new CreateNewAccountCommand(null));

        Tracking.FlowStep(login.Type, TrackFlowState.FrictionlessChoice, TrackPromptAction.View);
        var choice = await CallbackMapper.OnFrictionlessRecovery(login.Type);
        if (choice == FrictionlessRecoveryChoice.Cancel)
        {
            Tracking.FlowStep(login.Type, TrackFlowState.FrictionlessChoice, TrackPromptAction.Cancel);
            return await Launch(new CreateNewAccountCommand(null));
        }
        Tracking.FlowStep(login.Type, TrackFlowState.FrictionlessChoice, TrackPromptAction.Success);
        return await Launch(new CreateOrRecoverAccountCommand(login, createGameAccountIfNotFound: true));
    }

    private async Task<LoginCredentials?> FindSsoLogin()
    {
        if (Settings.DisableSso || Context.SsoTokenStore.Get() is not { } stored)
            return null;
        const AuthenticationMethod method = AuthenticationMethod.BriskoSso;
        Tracking.FlowStep(method, TrackFlowState.ConnectFrictionless, TrackPromptAction.Submit);
        Tracking.FlowStep(method, TrackFlowState.ConnectFrictionless, TrackPromptAction.Success);
        var login = new LoginCredentials(method, stored.UserAccount.Id.ToString(), stored.SsoToken.Token);
        var exists = await IdentityService.UserAccountExists(login);
        if (exists.IsSuccessful && exists.SuccessValue)
            return login;
        Log<AuthenticationFlow>.Info(
            "login {0} failed frictionless login: {1}",
            method,
            exists.IsSuccessful ? "SsoToken does not have user account" : exists.ErrorInfo.Error.Category.ToString()
        );
        return null;
    }

    private async Task<LoginCredentials?> FindChannelLogin()
    {
        foreach (var channel in Context.LoginChannels.Where(channel => channel.SupportsFrictionless))
        {
            try
            {
                var result = await channel.LoginFrictionless();
                if (result.IsSuccessful)
                    return result.SuccessValue;
                Log<AuthenticationFlow>.Info(
                    "login {0} failed or canceled frictionless login: {1}",
                    channel.AuthenticationMethod,
                    result.ErrorInfo.Error.LoginChannelFailure
                );
            }
            catch (Exception e)
            {
                Log<AuthenticationFlow>.Error(e, "login {0} failed frictionless login", channel.AuthenticationMethod);
            }
        }
        return null;
    }
}

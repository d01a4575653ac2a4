using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

public sealed class LoginChannelFacebook(FacebookWrapperBase facebook, LoginChannelFacebookSettings settings)
    : LoginChannelBase
{
    private const int LogoutWaits = 10;
    private static readonly TimeSpan LogoutWait = TimeSpan.FromMilliseconds(100);

    public override AuthenticationMethod AuthenticationMethod => AuthenticationMethod.Facebook;

    public override bool SupportsFrictionless => true;

    public override Task<bool> IsAuthenticated =>
        Task.FromResult(facebook is { IsInitialized: true, IsLoggedIn: true });

    public override string? AuthenticationToken => facebook.CurrentAuthenticationToken?.TokenString;

    public override async Task<Result<LoginCredentials, LoginChannelErrorInfo>> Login()
    {
        if (!await InitFacebook())
            return Failure(LoginChannelFailure.Unknown);
        var result = await facebook.Login(settings.FacebookPermissions);
        var nobody = new LoginCredentials(AuthenticationMethod);
        if (result.Error != null)
            return Failure(LoginChannelFailure.Unknown, nobody);
        if (result.Cancelled || result is { AccessToken: null, AuthenticationToken: null })
            return Failure(LoginChannelFailure.Canceled, nobody);
        var secret = result.AccessToken?.TokenString ?? result.AuthenticationToken?.TokenString;
        return Result<LoginCredentials, LoginChannelErrorInfo>.Success(nobody with { Secret = secret });
    }

    public override async Task<Result<LoginCredentials, LoginChannelErrorInfo>> LoginFrictionless()
    {
        if (!await InitFacebook())
            return Failure(LoginChannelFailure.Unknown);
        return await IsAuthenticated ? await Login() : Failure(LoginChannelFailure.Canceled);
    }

    public override async Task<Result<LoginChannelErrorInfo>> Logout()
    {
        if (!await InitFacebook())
            return Failure(LoginChannelFailure.Unknown);
        if (!facebook.IsLoggedIn)
            return Result<LoginChannelErrorInfo>.Success();
        facebook.Logout();
        for (var wait = 0; wait < LogoutWaits && facebook.IsLoggedIn; wait++)
            await TaskUtil.Delay(LogoutWait);
        return facebook.IsLoggedIn ? Failure(LoginChannelFailure.Unknown) : Result<LoginChannelErrorInfo>.Success();
    }

    private async Task<bool> InitFacebook()
    {
        try
        {
            if (!facebook.IsInitialized)
                await facebook.Init(settings.FacebookAppId, settings.ClientToken);
            return true;
        }
        catch (Exception e)
        {
            Log<LoginChannelFacebook>.Error(e, "(Facebook): facebook.Init() failed due to exception.");
            return false;
        }
    }

    private static Result<LoginCredentials, LoginChannelErrorInfo> Failure(
        LoginChannelFailure failure,
        LoginCredentials? credentials = null
    ) => Result<LoginCredentials, LoginChannelErrorInfo>.Error(new LoginChannelErrorInfo(failure, credentials));
}

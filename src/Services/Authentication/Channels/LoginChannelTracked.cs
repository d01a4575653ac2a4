using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Counts the logins of a channel.</summary>
public sealed class LoginChannelTracked(LoginChannelBase channel, AuthenticationFlowTracking tracking)
    : LoginChannelBase
{
    public override AuthenticationMethod AuthenticationMethod => channel.AuthenticationMethod;

    public override bool SupportsFrictionless => channel.SupportsFrictionless;

    public override Task<bool> IsAuthenticated => channel.IsAuthenticated;

    public override string? AuthenticationToken => channel.AuthenticationToken;

    public override Task<Result<LoginCredentials, LoginChannelErrorInfo>> Login() =>
        Track(TrackFlowState.Connect, channel.Login);

    public override Task<Result<LoginCredentials, LoginChannelErrorInfo>> LoginFrictionless() =>
        Track(TrackFlowState.ConnectFrictionless, channel.LoginFrictionless);

    public override Task<Result<LoginChannelErrorInfo>> Logout() => Track(TrackFlowState.Logout, channel.Logout);

    private async Task<T> Track<T>(TrackFlowState state, Func<Task<T>> operation)
        where T : Result<LoginChannelErrorInfo>
    {
        tracking.FlowStep(AuthenticationMethod, state, TrackPromptAction.Submit);
        var result = await operation();
        if (result.IsSuccessful)
            tracking.FlowStep(AuthenticationMethod, state, TrackPromptAction.Success);
        else if (result.ErrorInfo.Error.LoginChannelFailure == LoginChannelFailure.Canceled)
            tracking.FlowStep(AuthenticationMethod, TrackFlowState.Connect, TrackPromptAction.Cancel);
        else
            tracking.FlowStep(
                AuthenticationMethod,
                state,
                TrackPromptAction.Fail,
                result.ErrorInfo.Error.LoginChannelFailure.ToString()
            );
        return result;
    }
}

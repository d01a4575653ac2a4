using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Asks the player through the callbacks that the app has: the first version's if they are there.</summary>
internal sealed class AuthenticationFlowCallbackMapper(
    AuthenticationFlowSettings settings,
    AuthenticationFlowTracking tracking
)
{
    private AuthenticationFlowCallbacksBase? Legacy => settings.AuthFlowCallbacksLegacy;

    private V2.AuthenticationFlowCallbacksBase Callbacks =>
        settings.AuthenticationFlowCallbacks
        ?? throw new InvalidOperationException("The app has no callbacks that can ask this.");

    /// <summary>Asks for an address until one is accepted.</summary>
    public Task<Result<AccountDetails, IdentityErrorInfo>> OnPromptUserAccountLogin(
        AuthenticationMethod method,
        Func<LoginCredentials, Task<Result<AccountDetails, IdentityErrorInfo>>> submit
    )
    {
        var flow = new BriskoAccountLoginFlow(method, Track, submit);
        Track(TrackPromptAction.View, null);
        if (Legacy != null)
            Legacy.OnPromptUserAccountLogin(flow);
        else
            Callbacks.OnPromptUserAccountLogin(new V2.BriskoAccountLoginFlow(flow));
        return flow.CompletionTask;

        void Track(TrackPromptAction action, string? context) =>
            tracking.FlowStep(method, TrackFlowState.Connect, action, context);
    }

    /// <summary>Asks for the address that the account lacks, which only the second version can.</summary>
    public async Task<Result<AccountDetails, IdentityErrorInfo>> OnPromptEmailAttribution(
        string? currentEmail,
        Func<LoginCredentials, Task<Result<AccountDetails, IdentityErrorInfo>>> submit
    )
    {
        var callbacks = Callbacks;
        var flow = new BriskoAccountLoginFlow(
            AuthenticationMethod.BriskoEmailUnverified,
            tracking.EmailAttributionAction,
            submit
        );
        tracking.EmailAttributionAction(TrackPromptAction.View);
        await callbacks.OnPromptEmailAttribution(new V2.BriskoAccountLoginFlow(flow), currentEmail ?? "");
        return await flow.CompletionTask;
    }

    /// <returns>Null after a cancellation.</returns>
    public Task<LoginCredentials?> OnPromptAuthCode(BriskoAccountAuthCodeFlow flow)
    {
        tracking.AuthCode(flow.TrackReason, TrackPromptAction.View);
        if (Legacy != null)
            Legacy.OnPromptAuthCode(flow);
        else
            Callbacks.OnPromptAuthCode(
                flow.AuthMethod == AuthenticationMethod.EmailToken
                    ? new V2.EmailVerificationAuthCodeFlow(flow)
                    : new V2.BriskoAccountAuthCodeFlow(flow)
            );
        return flow.CompletionTask;
    }

    public Task OnVerificationLinkSent(string emailAddress) =>
        Legacy?.OnVerificationLinkSent(emailAddress) ?? Callbacks.OnVerificationLinkSent(emailAddress);

    public Task<ConfirmCreateResult> OnConfirmCreateAccount(string emailAddress, ConsentSettings consentSettings) =>
        Legacy?.OnConfirmCreateAccount(emailAddress, consentSettings.DisplayOptIn)
        ?? Callbacks.OnConfirmCreateAccount(emailAddress, consentSettings);

    public Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo info) =>
        Legacy?.OnHandleSecurityChallenge(identifier, info) ?? Callbacks.OnHandleSecurityChallenge(identifier, info);

    public void OnPromptCaptcha(CaptchaChallengeFlow flow)
    {
        if (Legacy != null)
            Legacy.OnPromptCaptcha(flow);
        else
            Callbacks.OnPromptCaptcha(flow);
    }

    /// <summary>The first version has a function of the settings for it.</summary>
    public Task<FrictionlessRecoveryChoice> OnFrictionlessRecovery(AuthenticationMethod method) =>
        Legacy != null ? settings.HandleFrictionlessRecovery!(method) : Callbacks.OnFrictionlessRecovery(method);
}

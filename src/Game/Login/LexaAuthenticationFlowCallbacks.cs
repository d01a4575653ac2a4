using Brisko.Authentication;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>Tells the screens what a login needs of the player. They answer through the objects that the events carry.</summary>
public sealed class LexaAuthenticationFlowCallbacks : AuthenticationFlowCallbacksBase
{
    public override void OnPromptUserAccountLogin(BriskoAccountLoginFlow loginFlow) =>
        GameEventBus.Instance.Dispatch(new PromptEmailLoginEvent(loginFlow));

    /// <summary>A code by e-mail wherever there is one: nothing here shows a captcha.</summary>
    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(
        string? identifier,
        SecurityChallengeInfo info
    ) => Task.FromResult(info.EmailAuthId is not null ? SecurityMethodChoice.EmailAuth : SecurityMethodChoice.Captcha);

    public override void OnPromptAuthCode(BriskoAccountAuthCodeFlow authCodeFlow)
    {
        CrashReporter.LeaveBreadcrumb(
            "LexaAuthenticationFlowCallbacks.OnPromptAuthCode",
            $"{authCodeFlow.AuthContext} {authCodeFlow.AuthMethod}"
        );
        GameEventBus.Instance.Dispatch(new PromptAuthCodeEvent(authCodeFlow));
    }

    public override void OnPromptEmailChange(BriskoAccountLoginFlow loginFlow) =>
        GameEventBus.Instance.Dispatch(new PostAuthPromptEmailChangeEvent(loginFlow));

    /// <summary>There is no page for it here.</summary>
    public override void OnPromptCaptcha(CaptchaChallengeFlow flow) =>
        flow.Fail(CaptchaChallengeFlowError.NotSupported);

    public override Task OnVerificationLinkSent(string emailAddress)
    {
        var told = new TaskCompletionSource<bool>();
        if (GameEventBus.Instance.GetSubscriptionCount<VerificationEmailSentEvent>() == 0)
            return Task.CompletedTask;
        GameEventBus.Instance.Dispatch(new VerificationEmailSentEvent(emailAddress, told));
        return told.Task;
    }
}

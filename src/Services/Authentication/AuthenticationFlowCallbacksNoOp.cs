using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>For apps that ask their players nothing: all prompts are canceled.</summary>
public sealed class AuthenticationFlowCallbacksNoOp : AuthenticationFlowCallbacksBase
{
    public override void OnPromptUserAccountLogin(BriskoAccountLoginFlow loginFlow) => Decline(loginFlow.Cancel);

    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo info)
    {
        Decline();
        return Task.FromCanceled<SecurityMethodChoice>(new CancellationToken(canceled: true));
    }

    public override void OnPromptAuthCode(BriskoAccountAuthCodeFlow authCodeFlow) => Decline(authCodeFlow.Cancel);

    public override void OnPromptEmailChange(BriskoAccountLoginFlow loginFlow) => Decline(loginFlow.Cancel);

    public override void OnPromptCaptcha(CaptchaChallengeFlow flow) => Decline(flow.Cancel);

    public override Task<ConfirmCreateResult> OnConfirmCreateAccount(string emailAddress, bool displayOptIn)
    {
        Decline();
        return Task.FromResult(new ConfirmCreateResult(false, OptInChoice.No));
    }

    internal static void Decline(Action? cancel = null)
    {
        Log<AuthenticationFlowCallbacksNoOp>.Warn(
            "Implement AuthenticationFlowCallbacksBase and pass to AuthenticationFlowSettings"
        );
        cancel?.Invoke();
    }
}

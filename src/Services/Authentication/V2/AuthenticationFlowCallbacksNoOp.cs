using Brisko.Plenk.Services.Identity;
using static Brisko.Authentication.AuthenticationFlowCallbacksNoOp;

namespace Brisko.Authentication.V2;

/// <summary>For apps that ask their players nothing: all prompts are canceled.</summary>
public sealed class AuthenticationFlowCallbacksNoOp : AuthenticationFlowCallbacksBase
{
    public override void OnPromptUserAccountLogin(BriskoAccountLoginFlow loginFlow) => Decline(loginFlow.Cancel);

    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo info)
    {
        Decline();
        return Task.FromCanceled<SecurityMethodChoice>(new CancellationToken(canceled: true));
    }

    public override void OnPromptAuthCode(BriskoAccountAuthCodeFlowBase authCodeFlow) => Decline(authCodeFlow.Cancel);

    public override void OnPromptCaptcha(CaptchaChallengeFlow flow) => Decline(flow.Cancel);

    public override Task<ConfirmCreateResult> OnConfirmCreateAccount(
        string emailAddress,
        ConsentSettings consentSettings
    )
    {
        Decline();
        return Task.FromResult(new ConfirmCreateResult(false, OptInChoice.No));
    }

    public override Task OnVerificationLinkSent(string emailAddress)
    {
        Decline();
        return Task.CompletedTask;
    }
}

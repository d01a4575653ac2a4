using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// What an app shows when a login needs the player. Prompts come with an object that takes the answers; the login waits
/// until it has one or is canceled.
/// </summary>
public abstract class AuthenticationFlowCallbacksBase
{
    public abstract void OnPromptUserAccountLogin(BriskoAccountLoginFlow loginFlow);

    /// <summary>Chooses among the ways that the service offers to prove oneself.</summary>
    public abstract Task<SecurityMethodChoice> OnHandleSecurityChallenge(
        string? identifier,
        SecurityChallengeInfo info
    );

    public abstract void OnPromptAuthCode(BriskoAccountAuthCodeFlow authCodeFlow);

    public abstract void OnPromptEmailChange(BriskoAccountLoginFlow loginFlow);

    public abstract void OnPromptCaptcha(CaptchaChallengeFlow flow);

    public virtual Task<ConfirmCreateResult> OnConfirmCreateAccount(string emailAddress, bool displayOptIn) =>
        Task.FromResult(new ConfirmCreateResult(true, OptInChoice.NoChoice));

    /// <summary>The login goes on when the task ends.</summary>
    public virtual Task OnVerificationLinkSent(string emailAddress) => Task.CompletedTask;
}

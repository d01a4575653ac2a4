using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication.V2;

/// <summary>
/// What an app shows when a login needs the player. Unlike the first version, it also hears of found logins, of the second
/// consent to e-mails and of accounts that lack an address.
/// </summary>
public abstract class AuthenticationFlowCallbacksBase
{
    public abstract void OnPromptUserAccountLogin(BriskoAccountLoginFlow loginFlow);

    /// <summary>Chooses among the ways that the service offers to prove oneself.</summary>
    public abstract Task<SecurityMethodChoice> OnHandleSecurityChallenge(
        string? identifier,
        SecurityChallengeInfo info
    );

    public abstract void OnPromptAuthCode(BriskoAccountAuthCodeFlowBase authCodeFlow);

    public abstract void OnPromptCaptcha(CaptchaChallengeFlow flow);

    public virtual Task<ConfirmCreateResult> OnConfirmCreateAccount(
        string emailAddress,
        bool displayOptIn,
        bool displayDoubleOptIn
    ) => Task.FromResult(new ConfirmCreateResult(true, OptInChoice.NoChoice));

    public virtual Task<ConfirmCreateResult> OnConfirmCreateAccount(
        string emailAddress,
        ConsentSettings consentSettings
    ) => OnConfirmCreateAccount(emailAddress, consentSettings.DisplayOptIn, consentSettings.DisplayDoubleOptIn);

    /// <summary>The login goes on when the task ends.</summary>
    public virtual Task OnVerificationLinkSent(string emailAddress) => Task.CompletedTask;

    /// <param name="method">By which the device knows an account already.</param>
    public virtual Task<FrictionlessRecoveryChoice> OnFrictionlessRecovery(AuthenticationMethod method) =>
        Task.FromResult(FrictionlessRecoveryChoice.RecoverOrCreateAttached);

    /// <summary>Asks for the address that the account lacks. Who asks nothing must cancel, or nobody ends the flow.</summary>
    /// <param name="currentEmail">Empty when there is none.</param>
    public virtual Task OnPromptEmailAttribution(BriskoAccountLoginFlow loginFlow, string currentEmail)
    {
        loginFlow.Cancel();
        return Task.CompletedTask;
    }
}

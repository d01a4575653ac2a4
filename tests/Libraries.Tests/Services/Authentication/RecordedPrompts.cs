using Brisko.Authentication;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.Tests.Services.Authentication;

/// <summary>Keeps the questions for the test to answer.</summary>
public sealed class RecordedPrompts : AuthenticationFlowCallbacksBase
{
    public BriskoAccountLoginFlow? Login { get; private set; }

    public BriskoAccountAuthCodeFlow? Code { get; private set; }

    public override void OnPromptUserAccountLogin(BriskoAccountLoginFlow loginFlow) => Login = loginFlow;

    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(
        string? identifier,
        SecurityChallengeInfo info
    ) => Task.FromResult(info.Captcha != null ? SecurityMethodChoice.Captcha : SecurityMethodChoice.EmailAuth);

    public override void OnPromptAuthCode(BriskoAccountAuthCodeFlow authCodeFlow) => Code = authCodeFlow;

    public override void OnPromptEmailChange(BriskoAccountLoginFlow loginFlow) => Login = loginFlow;

    public override void OnPromptCaptcha(CaptchaChallengeFlow flow) =>
        flow.Fail(CaptchaChallengeFlowError.NotSupported);
}

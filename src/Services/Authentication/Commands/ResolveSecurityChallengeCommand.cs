using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Has the player prove that he is who he says, in one of the ways that the service offers.</summary>
/// <param name="login">Of the operation that the service interrupted.</param>
internal sealed class ResolveSecurityChallengeCommand(SecurityChallengeInfo info, LoginCredentials? login)
    : IdentityCommandBase<SecurityLoginCredentials>(IdentityErrorCategory.SecurityChallenge)
{
    protected override async Task<Result<SecurityLoginCredentials, IdentityErrorInfo>> OnExecute()
    {
        Tracking.SecurityChallengePrompt(TrackPromptAction.View);
        var choice = await CallbackMapper.OnHandleSecurityChallenge(login?.Identifier, info);
        Tracking.SecurityChallengePrompt(TrackPromptAction.Submit, choice);
        switch (choice)
        {
            case SecurityMethodChoice.EmailAuth when info.EmailAuthId?.Id is { } email:
                return await UseEmail(email);
            case SecurityMethodChoice.Captcha when info.Captcha is { } captcha:
                return await UseCaptcha(captcha);
            default:
                Tracking.SecurityChallengePrompt(TrackPromptAction.Fail, choice, "not implemented");
                return Error(IdentityError.LoginNotAvailable, $"The security challenge can't be passed by {choice}.");
        }
    }

    private async Task<Result<SecurityLoginCredentials, IdentityErrorInfo>> UseEmail(string email)
    {
        var result = await Launch(new ResolveEmailAuthSecurityChallengeCommand(email));
        if (result.IsSuccessful)
            Tracking.SecurityChallengePrompt(TrackPromptAction.Success);
        else
            Tracking.SecurityChallengePrompt(
                TrackPromptAction.Fail,
                SecurityMethodChoice.EmailAuth,
                result.ErrorInfo.Error.IdentityError.ToString()
            );
        return result;
    }

    private async Task<Result<SecurityLoginCredentials, IdentityErrorInfo>> UseCaptcha(
        SecurityChallengeInfo.Option captcha
    )
    {
        var flow = new CaptchaChallengeFlow(Tracking);
        Tracking.CaptchaChallengePrompt(TrackPromptAction.View);
        CallbackMapper.OnPromptCaptcha(flow);
        var token = await flow.CompletionTask;
        if (token.IsSuccessful)
            return Success(new SecurityLoginCredentials(SecurityLoginType.Captcha, captcha.Id, token.SuccessValue));
        if (token.ErrorInfo.Error == CaptchaChallengeFlowError.Cancel)
        {
            Tracking.SecurityChallengePrompt(TrackPromptAction.Cancel, SecurityMethodChoice.Captcha);
            return Error(IdentityError.Canceled, "User canceled resolving the captcha challenge.", login);
        }
        Tracking.SecurityChallengePrompt(TrackPromptAction.Fail, SecurityMethodChoice.Captcha);
        return Error(IdentityError.CaptchaVerificationFailed, "Captcha flow failed.", login);
    }
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Begins to prove an address; the service sends a code or a link if it wants a proof.</summary>
/// <param name="actionName">For what, as messages say it.</param>
internal sealed class InitEmailAuthCommand(
    string email,
    AuthContext authContext,
    string actionName,
    string? captchaToken = null
) : IdentityCommandBase<InitEmailAuthResult>(IdentityErrorCategory.EmailVerification)
{
    protected override async Task<Result<InitEmailAuthResult, IdentityErrorInfo>> OnExecute()
    {
        var result = await IdentityService.InitEmailAuth(
            email,
            Settings.Locale(),
            captchaToken,
            authContext == AuthContext.AttributeEmail ? AuthContext.CreateOrRecover : authContext,
            requireVerification: authContext == AuthContext.AttributeEmail
        );
        if (!result.IsSuccessful)
            return await Fail(result.ErrorInfo.Error);
        if (result.SuccessValue.RequireVerification)
            Tracking.FlowStep(
                AuthenticationMethod.BriskoEmailUnverified,
                TrackFlowState.Connect,
                TrackPromptAction.Success,
                "verification_required"
            );
        return Success(result.SuccessValue);
    }

    private async Task<Result<InitEmailAuthResult, IdentityErrorInfo>> Fail(IdentityServiceError error)
    {
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailUnverified, email);
        var message = $"{actionName} email failed at initializing email auth: ";
        if (error.Category != IdentityServiceErrorCategory.SecurityChallenge)
            return Error(error, message + error.Message, login);
        if (captchaToken != null)
            return Error(error, "Failed to resolve the security challenge with the captcha token.", login);
        if (ReadDetail(error, SecurityChallengeInfo.ParseUnwrapping)?.Captcha == null)
            return Error(
                error,
                message
                    + "Server should not return a security challenge other than Captcha for email auth initialization."
            );

        var proof = await ResolveSecurityChallenge(error);
        return proof.IsSuccessful
            ? await Launch(new InitEmailAuthCommand(email, authContext, actionName, proof.SuccessValue.Secret))
            : Error(proof);
    }
}

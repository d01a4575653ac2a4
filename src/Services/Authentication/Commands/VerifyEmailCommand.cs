using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Has the player prove an address where the service wants it, and confirm a new account.</summary>
internal sealed class VerifyEmailCommand(string email, AuthContext authContext)
    : IdentityCommandBase<EmailVerificationResult>(IdentityErrorCategory.EmailVerification)
{
    protected override async Task<Result<EmailVerificationResult, IdentityErrorInfo>> OnExecute()
    {
        var isAttaching = authContext != AuthContext.CreateOrRecover;
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailUnverified, email);
        // None is asked with what another one says, so the player waits for all at once.
        var beginning = Launch(new InitEmailAuthCommand(email, authContext, isAttaching ? "Attach" : "Login"));
        var existing = IdentityService.UserAccountExists(login);
        var consent =
            isAttaching && authContext != AuthContext.AttributeEmail
                ? Context.GetConsentSettings(email)
                : Task.FromResult(ConsentSettings.InDoubt);
        var begun = await beginning;
        if (!begun.IsSuccessful)
            return Error(begun);

        var creatingAccount = true;
        if (begun.SuccessValue.RequireVerification)
        {
            var exists = await existing;
            if (!exists.IsSuccessful)
            {
                var error = exists.ErrorInfo.Error;
                return Error(error, $"UserAccountExists() request failed: {error.Category}.", login);
            }
            creatingAccount = !exists.SuccessValue;
        }

        var optIn = OptInChoice.NoChoice;
        if (creatingAccount && authContext != AuthContext.AttributeEmail)
        {
            var confirmation = await Launch(new PromptConfirmAccountCreationCommand(login, await consent));
            if (!confirmation.IsSuccessful)
                return Error(confirmation);
            optIn = confirmation.SuccessValue;
        }
        if (!begun.SuccessValue.RequireVerification)
            return Success(new EmailVerificationResult(login, creatingAccount, optIn));

        var proof = await Launch(new PromptEmailVerificationCommand(email, authContext));
        return proof.IsSuccessful
            ? Success(new EmailVerificationResult(proof.SuccessValue, creatingAccount, optIn))
            : Error(IdentityError.Canceled, "User canceled submitting an auth code.", login);
    }
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// Asks the player for the code that was sent to an address. He may try, and have another sent, as often as the service
/// lets him.
/// </summary>
internal abstract class AuthCodePromptBase(
    IdentityErrorCategory category,
    AuthenticationMethod method,
    string email,
    AuthContext authContext
) : IdentityCommandBase<LoginCredentials>(category)
{
    protected override async Task<Result<LoginCredentials, IdentityErrorInfo>> OnExecute()
    {
        var accepted = await CallbackMapper.OnPromptAuthCode(
            new BriskoAccountAuthCodeFlow(method, Tracking, email, authContext, Submit, RequestAuthCode)
        );
        return accepted != null ? Success(accepted) : Error(IdentityError.Canceled);
    }

    /// <returns>The credentials that the code is good for.</returns>
    protected abstract Task<Result<LoginCredentials, IdentityErrorInfo>> Submit(LoginCredentials credentials);

    protected abstract Task<Result<IdentityErrorInfo>> RequestAuthCode();

    /// <summary>Sends another code at once when the service can do nothing with this one any more.</summary>
    protected async Task<Result<LoginCredentials, IdentityErrorInfo>> Refuse(IdentityServiceError error)
    {
        if (
            error.Category
            is not (
                IdentityServiceErrorCategory.AuthMalformed
                or IdentityServiceErrorCategory.MalformedRequest
                or IdentityServiceErrorCategory.AuthCodeExpired
            )
        )
            return Error(error);
        var sent = await RequestAuthCode();
        // By this error the player is told that another code is on its way.
        return sent.IsSuccessful
            ? Error(IdentityError.AuthenticationCodeExpired, "Authentication code expired")
            : Error(sent);
    }
}

using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>What went wrong, in which operation and with whose credentials.</summary>
/// <param name="PlayerId">The player to whom a login belongs that can't be attached to another.</param>
public sealed record IdentityErrorInfo(
    IdentityError IdentityError,
    IdentityErrorCategory Category,
    string? Message = null,
    LoginCredentials? LoginCredentials = null,
    Pid? PlayerId = null,
    IdentityServiceError? ServiceError = null
)
{
    public IdentityErrorInfo(
        IdentityServiceError serviceError,
        IdentityErrorCategory category,
        string? message = null,
        LoginCredentials? loginCredentials = null,
        Pid? playerId = null
    )
        : this(
            AuthenticationFlowUtils.ToIdentityError(serviceError.Category),
            category,
            message,
            loginCredentials,
            playerId,
            serviceError
        ) { }

    /// <summary>Whether the same may succeed later.</summary>
    public bool IsRetryable => ServiceError != null && IdentityServiceUtils.IsRetryable(ServiceError.Category);
}

using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// The question for an address. A refused one may be followed by another; the first success, a failure or a cancellation
/// ends it.
/// </summary>
/// <param name="track">Counts what the player does.</param>
/// <param name="submit">Logs in with the address.</param>
public sealed class BriskoAccountLoginFlow(
    AuthenticationMethod authMethod,
    Action<TrackPromptAction, string?> track,
    Func<LoginCredentials, Task<Result<AccountDetails, IdentityErrorInfo>>> submit
)
{
    private readonly TaskCompletionSource<Result<AccountDetails, IdentityErrorInfo>> _completion = new();

    public Task<Result<AccountDetails, IdentityErrorInfo>> CompletionTask => _completion.Task;

    public async Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> SubmitIdentifier(
        string? identifier
    )
    {
        if (_completion.Task.IsCompleted)
            return Refusal(LoginError.Unknown);
        if (string.IsNullOrEmpty(identifier))
            return Refusal(LoginError.Preconditions);

        track(TrackPromptAction.Submit, null);
        var credentials = new LoginCredentials(authMethod, identifier);
        if (
            AuthenticationFlowUtils.IsBriskoEmailAccount(authMethod)
            && !AuthenticationFlowUtils.IsValidEmail(identifier)
        )
        {
            track(TrackPromptAction.Fail, "InvalidEmailAddress");
            return Refusal(LoginError.InvalidEmailAddress, credentials);
        }

        track(TrackPromptAction.Success, null);
        var result = await submit(credentials);
        if (result.IsSuccessful)
            _completion.TrySetResult(result);
        return result.ToLoginEitherResult();
    }

    public void Cancel()
    {
        if (End(new(IdentityError.Canceled, IdentityErrorCategory.Login), "Cancel"))
            track(TrackPromptAction.Cancel, null);
    }

    public void Fail(ErrorInfo<Either<AttachConflict, LoginErrorInfo>> error) =>
        End(AuthenticationFlowUtils.ToIdentityErrorInfo(error.Error), "Fail");

    private bool End(IdentityErrorInfo error, string action)
    {
        if (_completion.TrySetResult(Result<AccountDetails, IdentityErrorInfo>.Error(error, error.Message)))
            return true;
        Log<BriskoAccountLoginFlow>.Error("Account login flow: {0} Return - Completed/Faulted/Canceled task", action);
        return false;
    }

    private static Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>> Refusal(
        LoginError error,
        LoginCredentials? credentials = null
    ) => Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(new LoginErrorInfo(error, credentials));
}

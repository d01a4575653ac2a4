using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// The question for the code that was sent to an address. A wrong code may be followed by another; an accepted one or a
/// cancellation ends it.
/// </summary>
/// <param name="authMethod">
/// <see cref="AuthenticationMethod.EmailToken"/> when the code only proves the address, else how the account logs in.
/// </param>
/// <param name="submit">Checks a code and gives the credentials that it is good for.</param>
/// <param name="requestAuthCode">Has another code sent.</param>
public sealed class BriskoAccountAuthCodeFlow(
    AuthenticationMethod authMethod,
    AuthenticationFlowTracking tracking,
    string identifier,
    AuthContext authContext,
    Func<LoginCredentials, Task<Result<LoginCredentials, IdentityErrorInfo>>> submit,
    Func<Task<Result<IdentityErrorInfo>>> requestAuthCode
)
{
    private readonly TaskCompletionSource<LoginCredentials?> _completion = new();

    /// <summary>Gives null after a cancellation.</summary>
    public Task<LoginCredentials?> CompletionTask => _completion.Task;

    /// <summary>The address to which the code was sent.</summary>
    public string Identifier => identifier;

    public AuthContext AuthContext => authContext;

    public AuthenticationMethod AuthMethod => authMethod;

    /// <summary>Whether the player may go on without the code.</summary>
    public bool Optional => !ProvesAddress && authContext == AuthContext.Create;

    public TrackAuthCodeReason TrackReason =>
        (authContext, ProvesAddress) switch
        {
            (AuthContext.SecurityChallenge, _) => TrackAuthCodeReason.SecurityChallenge,
            (AuthContext.AttributeEmail, true) => TrackAuthCodeReason.EmailAttribution,
            (_, true) => TrackAuthCodeReason.VerificationRequired,
            (AuthContext.Create or AuthContext.Verify, _) => TrackAuthCodeReason.OptionalVerification,
            (AuthContext.ChangeEmail, _) => TrackAuthCodeReason.UpdateEmail,
            _ => TrackAuthCodeReason.LoginExisting,
        };

    private bool ProvesAddress => authMethod == AuthenticationMethod.EmailToken;

    public async Task<Result<AuthSecretError>> SubmitCode(string? code)
    {
        if (_completion.Task.IsCompleted)
            return Result<AuthSecretError>.Error(
                AuthSecretError.Invalid,
                "Task is already completed/canceled/faulted."
            );
        if (string.IsNullOrEmpty(code))
            return Result<AuthSecretError>.Error(AuthSecretError.Preconditions, "Auth code is null or empty.");

        tracking.AuthCode(TrackReason, TrackPromptAction.Submit);
        var result = await Try(
            new(
                ProvesAddress ? AuthenticationMethod.EmailToken : AuthenticationMethod.BriskoEmailAuthCode,
                identifier,
                code
            )
        );
        if (!result.IsSuccessful)
        {
            tracking.AuthCode(TrackReason, TrackPromptAction.Fail, result.ErrorInfo.Error.ToString());
            return result;
        }
        tracking.AuthCode(TrackReason, TrackPromptAction.Success);
        return _completion.TrySetResult(result.SuccessValue)
            ? result
            : Result<AuthSecretError>.Error(AuthSecretError.Cancel);
    }

    public async Task<Result<AuthSecretError>> ResendCode()
    {
        tracking.AuthCode(TrackReason, TrackPromptAction.Resend);
        var result = await requestAuthCode();
        return result.IsSuccessful
            ? Result<AuthSecretError>.Success()
            : Result<AuthSecretError>.Error(
                AuthenticationFlowUtils.ToAuthSecretError(result.ErrorInfo.Error.IdentityError),
                result.ErrorInfo.Message
            );
    }

    public void Cancel()
    {
        if (_completion.TrySetResult(null))
            tracking.AuthCode(TrackReason, TrackPromptAction.Cancel);
        else
            Log<BriskoAccountAuthCodeFlow>.Error("Auth code flow: Cancel Return - Completed/Faulted/Canceled task");
    }

    private async Task<Result<LoginCredentials, AuthSecretError>> Try(LoginCredentials credentials)
    {
        try
        {
            return (await submit(credentials)).ToAuthSecretResult();
        }
        catch (Exception e)
        {
            return Result<LoginCredentials, AuthSecretError>.Error(
                AuthSecretError.Unknown,
                "Exception during SubmitCode",
                exception: e
            );
        }
    }
}

using Brisko.Core.Util;

namespace Brisko.Authentication.V2;

/// <summary>
/// The question for the code that was sent to an address. A wrong code may be followed by another; an accepted one or a
/// cancellation ends it.
/// </summary>
public abstract class BriskoAccountAuthCodeFlowBase(Authentication.BriskoAccountAuthCodeFlow prompt)
{
    public Task<Result<AuthSecretError>> SubmitCode(string? code) => prompt.SubmitCode(code);

    public Task<Result<AuthSecretError>> ResendCode() => prompt.ResendCode();

    public void Cancel() => prompt.Cancel();
}

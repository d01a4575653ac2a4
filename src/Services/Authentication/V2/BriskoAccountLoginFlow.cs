using Brisko.Core.Util;

namespace Brisko.Authentication.V2;

/// <summary>The question for an address. A refused one may be followed by another; a success or a cancellation ends it.</summary>
public sealed class BriskoAccountLoginFlow(Authentication.BriskoAccountLoginFlow prompt)
{
    public Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> SubmitIdentifier(string? identifier) =>
        prompt.SubmitIdentifier(identifier);

    public void Cancel() => prompt.Cancel();
}

namespace Brisko.Authentication;

public sealed record VerifyErrorInfo(VerifyError Error, string? ErrMesg = null);

namespace Brisko.Authentication;

/// <summary>Why an address was not verified.</summary>
public enum VerifyError
{
    Unknown = 0,
    Preconditions = 1,
    AlreadyVerified = 2,
    NotVerifiable = 3,
    ServiceError = 4,
    UndeliverableEmailAddress = 5,
    Cancelled = 6,

    /// <summary>As many codes have been sent as there are for a while.</summary>
    RequestDenied = 7,
}

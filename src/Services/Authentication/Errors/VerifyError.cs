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
}

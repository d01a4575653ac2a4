namespace Brisko.Authentication;

/// <summary>Why a code or password was refused, or none sent.</summary>
public enum AuthSecretError
{
    Unknown = 0,
    Invalid = 1,
    NotFound = 2,
    Inactive = 3,
    ServerInternal = 4,
    Expired = 5,
    Cancel = 6,
    Preconditions = 7,
    RequestDenied = 8,
    InvalidEmailAddress = 9,
    UndeliverableEmailAddress = 10,
    AttachConflict = 11,
    NoConnection = 12,
    AccountBanned = 13,
    InvalidAuthToken = 14,
    DataMalformed = 15,
    InvalidVerificationMethod = 16,
    ServiceError = 17,
}

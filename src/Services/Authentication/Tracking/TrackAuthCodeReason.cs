namespace Brisko.Authentication;

/// <summary>For what a code was asked.</summary>
public enum TrackAuthCodeReason
{
    OptionalVerification = 0,
    LoginExisting = 1,
    SecurityChallenge = 2,
    UpdateEmail = 3,
    VerificationRequired = 4,
    EmailAttribution = 5,
}

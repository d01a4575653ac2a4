namespace Brisko.Authentication;

public enum TrackEmailLinkReason
{
    OptionalVerification = 0,
    ManualVerification = 1,
}

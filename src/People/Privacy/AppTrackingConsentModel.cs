namespace Lexaloo.People;

public sealed class AppTrackingConsentModel
{
    public ATTrackingManagerAuthorizationStatus Status { get; set; } =
        ATTrackingManagerAuthorizationStatus.NotDetermined;
}

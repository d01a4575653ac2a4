namespace Brisko.Ads.Engine;

/// <summary>A credit that the app itself hands to the ad server.</summary>
public sealed class UniDravCredit : Credit
{
    public int LineItemId { get; set; }

    public int CreativeId { get; set; }

    /// <summary>How often the app has been told of it.</summary>
    public int NotificationCount { get; set; }

    /// <summary>Without all five texts the server owes nothing.</summary>
    public bool IsComplete =>
        SlotName != ""
        && RewardClaim != ""
        && RewardClaimSignature != ""
        && ProviderPayload != ""
        && ProviderPayloadSignature != "";
}

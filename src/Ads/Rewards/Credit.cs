namespace Brisko.Ads.Engine;

/// <summary>What the player has earned with an ad, before the ad server has said so.</summary>
public abstract class Credit
{
    public string ImpressionId { get; set; } = "";

    public string SlotName { get; init; } = "";

    /// <summary>Where in the app the ad was shown.</summary>
    public string SurfaceName { get; set; } = "";

    /// <summary>What the server owes, and its signature.</summary>
    public string RewardClaim { get; init; } = "";

    public string RewardClaimSignature { get; init; } = "";

    /// <summary>That the ad was watched, and the signature of whoever says so.</summary>
    public string ProviderPayload { get; set; } = "";

    public string ProviderPayloadSignature { get; set; } = "";
}

namespace Brisko.Ads.Engine;

/// <param name="surfaceName">Where in the app the ad was to be shown.</param>
/// <param name="didReceiveCredit">The player has earned its reward.</param>
public sealed class AdEventArgs(string surfaceName, string impressionId, bool didReceiveCredit = false) : EventArgs
{
    internal static AdEventArgs Of(LoadedAd? ad, string surfaceName, bool didReceiveCredit = false) =>
        new(surfaceName, ad?.Item.ImpressionId ?? "", didReceiveCredit)
        {
            LoadedAdDetails = ad is null ? null : LoadedAdDetails.Of(ad.Item),
        };

    public string SurfaceName => surfaceName;

    public string ImpressionId => impressionId;

    public bool DidReceiveCredit => didReceiveCredit;

    /// <summary>None when there is no ad that it's about.</summary>
    public LoadedAdDetails? LoadedAdDetails { get; init; }

    /// <summary>How far it came with too little memory; none if that wasn't the trouble.</summary>
    public string? Stage { get; init; }
}

/*
 * Translates the names of device messages into moments of an ad, and names the values that come
 * with them by position. Several messages share a moment: those about the memory threshold count
 * as a failure to display. Icons have moments of their own, so they stay apart from banners and
 * full-screen ads. The table is built once, when the class is first used.
 */
namespace Brisko.Ads.Engine;

/// <summary>The messages of a device about its ads.</summary>
internal static class NativeMessages
{
    /// <summary>
    /// Has to stand above OfAds: static initializers run from top to bottom, and further down this
    /// would still be null when the table is built, which there means an object instead of a list.
    /// </summary>
    private static readonly string[] Surface = ["handle", "surface"];
    /// <summary>
    /// One array serves several entries, so a change of its order changes them all.
    /// </summary>
    private static readonly string[] Impression = ["handle", "surface", "impression"];

    /// <summary>What each tells, and in which order; without fields it is an object.</summary>
    public static IReadOnlyDictionary<string, (AdMoment Moment, string[]? Fields)> OfAds { get; } =
        new Dictionary<string, (AdMoment, string[]?)>
        {
            // Names are matched with their case, so "OnDapIconLoaded" and "OnDAPIconDisplayed"
            // have to stay as they are. A name entered twice wouldn't throw; the later entry would
            // win. The order of fields belongs to each message: the values 7, 10, "shop" mean
            // handle, credit, surface in OnRewardedAdDismissed, while OnFullScreenAdDismissed has
            // the surface before the credit. The two lists with "stage" differ likewise.
            ["OnBannerAdLoaded"] = (AdMoment.Loaded, null),
            ["OnBannerAdDisplayed"] = (AdMoment.Displayed, null),
            ["OnBannerAdClicked"] = (AdMoment.Clicked, null),
            ["OnBannerAdFailedToDisplay"] = (AdMoment.FailedToDisplay, null),
            ["OnBannerAdFailedMemoryThreshold"] = (AdMoment.FailedToDisplay, null),
            ["OnInterstitialAdLoaded"] = (AdMoment.Loaded, null),
            ["OnInterstitialAdDisplayed"] = (AdMoment.Displayed, null),
            ["OnInterstitialAdClicked"] = (AdMoment.Clicked, null),
            ["OnInterstitialAdDismissed"] = (AdMoment.Dismissed, null),
            ["OnInterstitialAdSkipped"] = (AdMoment.Skipped, null),
            ["OnInterstitialAdFailedToDisplay"] = (AdMoment.FailedToDisplay, null),
            ["OnInterstitialAdFailedToLoad"] = (AdMoment.FailedToLoad, null),
            ["OnInterstitialAdFailedMemoryThreshold"] = (AdMoment.FailedToDisplay, null),
            ["OnPrestitialAdLoaded"] = (AdMoment.Loaded, null),
            ["OnPrestitialAdDisplayed"] = (AdMoment.Displayed, null),
            ["OnPrestitialAdClicked"] = (AdMoment.Clicked, null),
            ["OnPrestitialAdDismissed"] = (AdMoment.Dismissed, null),
            ["OnPrestitialAdSkipped"] = (AdMoment.Skipped, null),
            ["OnPrestitialAdFailedToDisplay"] = (AdMoment.FailedToDisplay, null),
            ["OnPrestitialAdFailedToLoad"] = (AdMoment.FailedToLoad, null),
            ["OnPrestitialAdFailedMemoryThreshold"] = (AdMoment.FailedToDisplay, null),
            ["OnRewardedAdLoaded"] = (AdMoment.Loaded, null),
            ["OnRewardedAdDisplayed"] = (AdMoment.Displayed, Impression),
            ["OnRewardedAdClicked"] = (AdMoment.Clicked, Impression),
            ["OnRewardedAdDismissed"] = (AdMoment.Dismissed, ["handle", "credit", "surface", "impression"]),
            ["OnRewardedAdFailedToDisplay"] = (AdMoment.FailedToDisplay, Impression),
            ["OnRewardedAdFailedToLoad"] = (AdMoment.FailedToLoad, ["handle"]),
            ["OnRewardedAdFailedMemoryThreshold"] = (AdMoment.FailedToDisplay, ["handle", "stage", "surface"]),
            ["OnDapIconLoaded"] = (AdMoment.IconLoaded, Surface),
            ["OnDAPIconDisplayed"] = (AdMoment.IconDisplayed, Surface),
            ["OnDAPIconClicked"] = (AdMoment.IconClicked, Surface),
            ["OnDAPIconFailedToDisplay"] = (AdMoment.IconFailedToDisplay, Surface),
            ["OnDAPFailedMemoryThreshold"] = (AdMoment.IconFailedToDisplay, ["handle", "surface", "stage"]),
            ["OnFullScreenAdDisplayed"] = (AdMoment.Displayed, Surface),
            ["OnFullScreenAdClicked"] = (AdMoment.Clicked, Surface),
            ["OnFullScreenAdFailedToDisplay"] = (AdMoment.FailedToDisplay, Surface),
            ["OnFullScreenAdFailedToLoad"] = (AdMoment.FailedToLoad, Surface),
            ["OnFullScreenAdLoaded"] = (AdMoment.Loaded, null),
            ["OnFullScreenAdDismissed"] = (AdMoment.Dismissed, ["handle", "surface", "credit"]),
        };
}

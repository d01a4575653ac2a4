/*
 * Lets AdsRunner hand a device's message to the ad concerned.
 */
namespace Brisko.Ads.Engine;

internal interface INativeAd
{
    void Take(NativeAdMessage message);
}

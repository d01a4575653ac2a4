/*
 * AdLoader compares a line item's type with its slot's.
 */
namespace Brisko.Ads.Engine;

public enum AdSlotType
{
    None,
    Banner,
    Interstitial,
    Prestitial,
    Rewarded,
    CustomContent,
    DynamicAdPlacement,
    QacConfiguration,
}

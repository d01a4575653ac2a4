/*
 * Tells a destroyed ad from one kept too long.
 */
namespace Brisko.Ads.Engine;

public enum DiscardCauses
{
    Destroyed,
    Precache_Expired,
}

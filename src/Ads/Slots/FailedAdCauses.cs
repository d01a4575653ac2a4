/*
 * Separates having no ad from failing to load or display one.
 */
namespace Brisko.Ads.Engine;

public enum FailedAdCauses
{
    Ad_Abandoned,
    No_Ad,
    Unfulfilled,
    Load_Failed,
    Display_Failed,
}

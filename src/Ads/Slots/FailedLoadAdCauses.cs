/*
 * Goes into LoadFailure when a whole load yields no ad.
 */
namespace Brisko.Ads.Engine;

public enum FailedLoadAdCauses
{
    Ad_Abandoned,
    No_Select_Ads_Result,
    Invalid_Select_Ads_Result,
    Unfulfilled,
    Load_Line_Item_Failed,
    Timeout,
}

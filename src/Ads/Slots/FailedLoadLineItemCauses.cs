/*
 * Why AdLoader rejected one candidate; others may still follow.
 */
namespace Brisko.Ads.Engine;

public enum FailedLoadLineItemCauses
{
    Load_Content_Timeout,
    Invalid_Line_Item,
    Content_Unsupported,
    Invalid_Content,
    Load_Content_Failed,
}

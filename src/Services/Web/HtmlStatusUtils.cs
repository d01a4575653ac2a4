/*
 * Sorts raw status codes into enum values, with Undefined for those that fit none.
 */
namespace Brisko.Core.Net;

public static class HtmlStatusUtils
{
    public static HtmlStatus ToHtmlStatus(int code) =>
        Enum.IsDefined((HtmlStatus)code) ? (HtmlStatus)code : HtmlStatus.Undefined;

    /// <summary>
    /// Integer division drops the last two digits: 404 / 100 * 100 is 400, ClientError. 99 and 600
    /// are Undefined.
    /// </summary>
    public static HtmlStatusCategory ToHtmlStatusCategory(int code) =>
        code switch
        {
            0 => HtmlStatusCategory.Empty,
            >= 100 and < 600 => (HtmlStatusCategory)(code / 100 * 100),
            _ => HtmlStatusCategory.Undefined,
        };

    /// <summary>Whether the same request may succeed later.</summary>
    public static bool IsRetryable(HtmlStatus status) =>
        status is HtmlStatus.BadGateway or HtmlStatus.ServiceUnavailable or HtmlStatus.GatewayTimeout;
}

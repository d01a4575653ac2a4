/*
 * Checks how status codes are named and grouped, and what responses and requests reveal when they
 * are printed for the log. The printing tests compare the output of ToString with secrets replaced
 * by a marker.
 */
using Brisko.Core.Net;

namespace Lexaloo.Tests.Services.Web;

public class ResponseTest
{
    /// <summary>
    /// The category follows the hundreds even where the code has no name, as with 419 and 599. Zero
    /// has a value of its own, and codes below 100 or above 599, such as 99 and 700, have neither
    /// name nor category.
    /// </summary>
    [Theory]
    [InlineData(0, HtmlStatus.Empty, HtmlStatusCategory.Empty)]
    [InlineData(429, HtmlStatus.TooManyRequests, HtmlStatusCategory.ClientError)]
    [InlineData(419, HtmlStatus.Undefined, HtmlStatusCategory.ClientError)]
    [InlineData(599, HtmlStatus.Undefined, HtmlStatusCategory.ServerError)]
    [InlineData(99, HtmlStatus.Undefined, HtmlStatusCategory.Undefined)]
    [InlineData(700, HtmlStatus.Undefined, HtmlStatusCategory.Undefined)]
    [InlineData(-5, HtmlStatus.Undefined, HtmlStatusCategory.Undefined)]
    public void Codes_that_nobody_defined_are_undefined(int code, HtmlStatus status, HtmlStatusCategory category)
    {
        Assert.Equal(status, HtmlStatusUtils.ToHtmlStatus(code));
        Assert.Equal(category, HtmlStatusUtils.ToHtmlStatusCategory(code));
    }

    [Fact]
    public void The_log_sees_no_secrets_of_an_answer()
    {
        // Secrets are found by key at any depth tried here, also in a list within a list, and
        // whatever the value is: the number 1 and the whole object under "token" are replaced too.
        const string body =
            """{"players":[{"receipt_data":1,"access_token":"abc"},[{"pin":"1234","inapp_signed_data":"x"}]],"token":{"value":"abc"}}""";

        Assert.Equal(
            "response.header: A = b\nresponse.Status = 200\nresponse.Text = "
                + """{"players":[{"receipt_data":"[Redacted]","access_token":"[Redacted]"},[{"pin":"[Redacted]","inapp_signed_data":"[Redacted]"}]],"token":"[Redacted]"}"""
                + "\n",
            new BasicWebResponse(200, body, headers: new Dictionary<string, string> { ["A"] = "b" }).ToString()
        );
        // Without its last brace the body is no longer JSON and is withheld entirely, whereas the
        // HTML page is printed.
        Assert.Contains("Text = [Redacted]", new BasicWebResponse(200, body[..^1]).ToString());
        Assert.Contains("Text = <html>", new BasicWebResponse(502, "<html>").ToString());
    }

    /// <summary>
    /// Only the end of the output is compared: no bytes give just a count, two are printed in full,
    /// and 513 are cut short with dots.
    /// </summary>
    [Theory]
    [InlineData(0, "response.BytesCount = 0\n")]
    [InlineData(2, "response.BytesCount = 2\nresponse.Bytes = [07-07]")]
    [InlineData(513, "07-07 . . . ]")]
    public void The_log_sees_the_beginning_of_an_image(int length, string end)
    {
        var headers = new Dictionary<string, string> { ["content-type"] = "Image/png" };
        var bytes = Enumerable.Repeat((byte)7, length).ToArray();

        Assert.EndsWith(end, new BasicWebResponse(200, null, bytes, headers).ToString());
    }

    [Fact]
    public void The_log_sees_neither_credentials_nor_body_of_a_request()
    {
        using var request = new WebRequestManual(WebMethod.Post, "https://x/?a=1&access_token=abc&b=2", [1]);
        // The names differ in case and prefix, yet each value must be hidden; in the address only
        // the token's value is, while a and b stay readable.
        foreach (var name in new[] { "authorization", "X-Access-Token", "x-access-network-token", "Cookie" })
            request.Headers[name] = "abc";

        Assert.Equal(
            "Post https://x/?a=1&access_token=[Redacted]&b=2  Payload: [Redacted]\n"
                + "request.header: authorization = [Redacted]\nrequest.header: X-Access-Token = [Redacted]\n"
                + "request.header: x-access-network-token = [Redacted]\nrequest.header: Cookie = [Redacted]\n",
            request.ToString()
        );
    }
}

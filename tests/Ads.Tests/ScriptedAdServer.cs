/*
 * Takes the place of the web client: each request is written down with its path and parsed body
 * and answered at once from Answers. A test fills Answers, or calls Offer for ads, and later reads
 * the requests back with BodiesOf. A path without an entry, or whose entry returns null, fails,
 * and StatusOfFailures then decides between an error response and none.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Lexaloo.Tests.Ads;

internal sealed class ScriptedAdServer : WebClientBase
{
    private readonly List<(string Path, Members Body)> _asked = [];

    /// <summary>What each path answers; nothing where there is none.</summary>
    public Dictionary<string, Func<string?>> Answers { get; } = new() { ["report"] = static () => "{}" };

    /// <summary>0 for a server that is silent.</summary>
    public int StatusOfFailures { get; set; }

    public IEnumerable<Members> BodiesOf(string path) =>
        _asked.Where(asked => asked.Path == path).Select(static asked => asked.Body);

    /// <summary>Has one slot with ads that look alike.</summary>
    /// <param name="slot">Members of the slot.</param>
    /// <param name="items">Members of each ad.</param>
    public void Offer(string slot, params string[] items)
    {
        // The number lives as long as the offer and not just for one answer. With one item, the
        // first request gets i1 and the second i2.
        var number = 0;
        Answers["selectAds"] = () =>
        {
            // The query runs only when Join reads it, and it is read once, so each ad takes one
            // number. The id is written first and raises it, so impressionId has the same one.
            var ads = items.Select(item =>
                $$"""
                    {
                        "id": {{++number}}, "impressionId": "i{{number}}",
                        "creatives": [
                            {"type": "image", "closeAdOnClickthrough": true, "contents": [{"class": "content"}] {{item}} }
                        ]
                    }
                    """
            );
            return $$"""
                {
                    "adSlots": [{"name": "slot", {{slot}}, "lineItems": [{{string.Join(',', ads)}}]}],
                    "clientStorage": {}
                }
                """;
        };
    }

    /// <summary>
    /// The method and the bytes are not handed on: a Request is made as a POST and takes its body
    /// from Text.
    /// </summary>
    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) => new Request(this, url);

    private sealed class Request(ScriptedAdServer server, string url) : WebRequestBase(WebMethod.Post, url, null)
    {
        public override Task<WebResult> Send()
        {
            // Cutting the prefix leaves a short name such as report, while other addresses stay
            // whole and serve as keys themselves. The request is noted before its answer is looked
            // up, so failed tries count too.
            var path = Url.Replace("https://ads/adEngine/", "");
            server._asked.Add((path, (Members)Json.Deserialize(Text)!));
            var text = server.Answers.GetValueOrDefault(path)?.Invoke();
            var status = text is null ? server.StatusOfFailures : 200;
            var response = status == 0 ? null : new BasicWebResponse(status, text ?? "");
            return Task.FromResult(
                text is null
                    ? new WebResult(this, response, true, WebError.Timeout, "down")
                    : new WebResult(this, response)
            );
        }

        protected override void Dispose(bool disposing) { }
    }
}

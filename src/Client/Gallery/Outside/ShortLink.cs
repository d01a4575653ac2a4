/*
 * Carries a code or a query as JSON between SampleLinks and the back end.
 */
using Newtonsoft.Json;

namespace Lexaloo.Client.Gallery;

internal sealed class ShortLink
{
    [JsonProperty("code")]
    public string? Code { get; set; }

    [JsonProperty("query")]
    public string? Query { get; set; }
}

/*
 * Holds the one text of an answer, null when it is absent.
 */
using Newtonsoft.Json;

namespace Lexaloo.Wire;

public sealed class SendEmailAndPnResponse
{
    [JsonProperty("message")]
    public string? Message { get; set; }
}

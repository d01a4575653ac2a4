using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>Why the back end refused a request.</summary>
public sealed class HqxServiceError
{
    [JsonProperty("error")]
    public string? Error { get; set; }
}

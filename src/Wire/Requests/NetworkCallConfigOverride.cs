using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Another policy for one kind of request, or only for its fetches for one reason. What is missing stays.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record NetworkCallConfigOverride
{
    public string? RequestId { get; init; }
    public string? FetchType { get; init; }
    public int? RetryCount { get; init; }
    public float? ExponentialFactor { get; init; }
    public float? BaseInterval { get; init; }
    public int? FreshnessSeconds { get; init; }
    public int? JitterSeconds { get; init; }
    public bool? DisableForce { get; init; }
}

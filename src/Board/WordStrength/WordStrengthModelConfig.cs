using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Board;

/// <summary>How strong a word looks, by its share of the best one's points.</summary>
public sealed record WordStrengthModelConfig(WordStrengthModelConfig.Bucket[]? Buckets)
{
    /// <returns>Shares that no bucket holds look as they are. Where two touch, the first counts.</returns>
    public float Map(float strength) =>
        Buckets?.FirstOrDefault(bucket => strength >= bucket.MinRange && strength <= bucket.MaxRange)?.MappedValue
        ?? strength;

    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    public sealed record Bucket(float MinRange, float MaxRange, float MappedValue);
}

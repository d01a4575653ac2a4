using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A token with which the player buys for money.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class QStoreTokenResponse
{
    public string? Token { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long Expiry { get; set; }
}

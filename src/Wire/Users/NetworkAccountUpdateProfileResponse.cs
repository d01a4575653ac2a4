/*
 * Wraps a Profile under the profile key, null when that is absent.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class NetworkAccountUpdateProfileResponse
{
    public Profile? Profile { get; set; }
}

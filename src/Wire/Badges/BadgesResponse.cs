/*
 * Wraps the earned badges in an object, under the key badges.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class BadgesResponse
{
    public List<BadgeUserDataResponse>? Badges { get; set; }
}

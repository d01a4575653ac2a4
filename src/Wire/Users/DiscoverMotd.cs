/*
 * Joins a user with a game_create_type text; DiscoverResponse carries one as match_of_the_day.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DiscoverMotd
{
    public string? GameCreateType { get; set; }
    public UserResponse? User { get; set; }
}

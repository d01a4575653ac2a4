/*
 * Ties a game's id to its nudge time and count, which lie in ClientDataStorage.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class NudgedGame
{
    public long Id { get; set; }
    public ClientDataStorage? ClientDataStorage { get; set; }
}

/*
 * Pairs an id with its active_moves number; DiscoverRequest sends a list of these as
 * connection_seed.
 */
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DiscoverConnectionSeed
{
    public int ActiveMoves { get; set; }
    public HqxId Id { get; set; }
}

/*
 * Pairs a user with a time, as user_id and timestamp; WordRivalsTimestampResponse holds two such
 * pairs.
 */
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TimestampResponse
{
    public HqxId UserId { get; set; }
    public long Timestamp { get; set; }
}

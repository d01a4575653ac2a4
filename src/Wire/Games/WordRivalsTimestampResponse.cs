/*
 * Holds one user and time for drafting and one for moving; each may be null without the other.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class WordRivalsTimestampResponse
{
    public TimestampResponse? DraftingTimestamp { get; set; }
    public TimestampResponse? MoveTimestamp { get; set; }
}

/*
 * Reads blocked_users as a list of ids, null when the key is absent rather than empty.
 */
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class NetworkAccountBlockedUsersFetchResponse
{
    public List<HqxId>? BlockedUsers { get; set; }
}

/*
 * One request as a value: two are equal only when state, creation time and club all agree, so a
 * later state makes a different request.
 */
using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>A player wanted to join a club.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record GuildUserRequest(GuildUserRequest.Action State, long CreationTime, GuildId GuildId)
{
    public enum Action
    {
        Request,
        CancelledRequest,
        Join,
    }
}

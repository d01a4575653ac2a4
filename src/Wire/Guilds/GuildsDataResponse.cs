/*
 * Adds a payload of any class to the common answer about clubs; a null payload is left out.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDataResponse<T> : GuildsBaseDataResponse
    where T : class
{
    public T? Data { get; set; }
}

/*
 * Holds the answer with experiment assignments, in camelCase JSON. The list, an entry in it and
 * Error may each be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class HqxExvoAssignmentResponse
{
    public List<HqxExvoAssignmentData?>? Data { get; set; }
    public HqxExvoErrorData? Error { get; set; }
}

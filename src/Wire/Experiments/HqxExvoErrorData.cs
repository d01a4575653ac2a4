/*
 * Holds an error's message and code, either of which may be null.
 */
using Newtonsoft.Json;

namespace Lexaloo.Wire;

public sealed record HqxExvoErrorData(
    [property: JsonProperty("message")] string? Message,
    [property: JsonProperty("code")] string? Code
);

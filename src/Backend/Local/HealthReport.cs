using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <param name="Build">Which program the back end runs.</param>
/// <param name="Process">Whose end is that of the back end.</param>
/// <param name="Proof">Of the secret, for the client's challenge.</param>
internal sealed record HealthReport(
    [property: JsonProperty("build")] string Build,
    [property: JsonProperty("process")] int Process,
    [property: JsonProperty("proof")] string Proof
);

using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <param name="Build">Which program the back end runs.</param>
/// <param name="Proof">Of the secret, for the client's challenge.</param>
internal sealed record HealthReport(
    [property: JsonProperty("build")] string Build,
    [property: JsonProperty("proof")] string Proof
);

using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>Which experiments a client asks for.</summary>
internal sealed record AssignmentRequest(
    [property: JsonProperty("assignments")] List<AssignmentRequest.Asked?>? Assignments
)
{
    internal sealed record Asked([property: JsonProperty("experiment")] string? Experiment);
}

using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>Which experiments a client asks for, and what it tells of its device.</summary>
internal sealed record AssignmentRequest(
    [property: JsonProperty("assignments")] List<AssignmentRequest.Asked?>? Assignments,
    [property: JsonProperty("attributes")] Dictionary<string, string>? Attributes
)
{
    internal sealed record Asked([property: JsonProperty("experiment")] string? Experiment);
}

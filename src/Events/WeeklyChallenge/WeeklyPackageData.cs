using Newtonsoft.Json;

namespace Lexaloo.Events;

/// <summary>What brings the prize of the weekly challenge.</summary>
internal sealed class WeeklyPackageData
{
    [JsonProperty("id")]
    public string? Id { get; set; }
}

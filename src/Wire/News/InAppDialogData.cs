using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>One that players see once.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class InAppDialogData : InAppDialogDataBase
{
    /// <summary>From when on it may show, as "2026-12-24T07:00:00Z".</summary>
    public string? ScheduleStart { get; set; }

    public string? ScheduleFinish { get; set; }

    [JsonIgnore]
    public bool IsValid =>
        Identifier is not null
        && ScheduleStart is not null
        && ScheduleFinish is not null
        && BackgroundImage is not null
        && CtaButtonText is not null;
}

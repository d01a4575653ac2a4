using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A picture with a few words and a button, which players see once.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class InAppDialogData
{
    public string? Identifier { get; set; }
    public string? BackgroundColor { get; set; }

    /// <summary>The address of the picture.</summary>
    public string? BackgroundImage { get; set; }

    public string? HeaderText { get; set; }
    public string? HeaderTextColor { get; set; }
    public string? MessageText { get; set; }
    public string? MessageTextColor { get; set; }
    public string? CtaButtonText { get; set; }

    /// <summary>A link into the game, or an address of the network.</summary>
    public string? CtaButtonLink { get; set; }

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

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A paragraph, or a heading.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsTextModuleDataModel : CommsModuleBaseModel
{
    public string? Text { get; set; }

    /// <summary>"left", "right" or "justify"; else it stands in the middle.</summary>
    public string? TextAlign { get; set; }

    public string? TextColor { get; set; }
    public float? FontSize { get; set; }

    /// <summary>300, 500 or 700.</summary>
    public float? FontWeight { get; set; }
}

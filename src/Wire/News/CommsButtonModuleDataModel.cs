using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Leads somewhere.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsButtonModuleDataModel : CommsModuleBaseModel
{
    public string? ButtonText { get; set; }

    /// <summary>With it the button shares its address instead of opening it.</summary>
    public string? ShareMessageText { get; set; }

    public float? FontSize { get; set; }
    public float? ButtonHeight { get; set; }
    public float? ButtonWidth { get; set; }
    public string? BackgroundColor { get; set; }
    public string? TextColor { get; set; }

    /// <summary>"secondary" or "tertiary"; else it is the main one.</summary>
    public string? ButtonColorType { get; set; }

    /// <summary>A link into the game, or an address of the network.</summary>
    [JsonProperty("onPressTargetURI")]
    public string? OnPressTargetUri { get; set; }
}

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A page of news.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsCenterScreenDataModel
{
    public CommsScreenHeaderParams? CommsHeaderParams { get; set; }

    /// <summary>From above. One that nobody knows is none.</summary>
    [JsonConverter(typeof(CommsModuleBaseJsonConverter))]
    public CommsModuleBaseModel?[]? Modules { get; set; }

    public string? BodyBackgroundColor { get; set; }

    [JsonProperty("bodyBackgroundImageURI")]
    public string? BodyBackgroundImageUri { get; set; }

    /// <summary>"contain" shows all of it; else it covers the page.</summary>
    public string? BodyBackgroundImageResizeMode { get; set; }

    /// <summary>"center" or another way to divide the room; without one there are equal gaps.</summary>
    public string? JustifyContent { get; set; }

    public int? UnjustifiedVerticalMargin { get; set; }
}

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A film.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsVideoModuleDataModel : CommsModuleBaseModel
{
    public string? Source { get; set; }
    public bool? Repeat { get; set; }

    /// <summary>Whether the player can stop it, and hear it.</summary>
    public bool? Controls { get; set; }

    /// <summary>Stands there until the film begins.</summary>
    [JsonProperty("posterURI")]
    public string? PosterUri { get; set; }

    public float? StartVolume { get; set; }
    public bool? Autoplay { get; set; }
}

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A picture, as wide as the page if it is that large.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsImageModuleDataModel : CommsModuleBaseModel
{
    public string? Source { get; set; }

    /// <summary>"left" or "right"; else it stands in the middle.</summary>
    public string? Align { get; set; }

    /// <summary>The page doesn't wait for it.</summary>
    public bool? SkipPreload { get; set; }
}

using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A part of a page of news.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class CommsModuleBaseModel : CommsCenterLocalizable
{
    /// <summary>By which it is counted.</summary>
    public string? ModuleId { get; set; }

    public StringEnum<CommsModuleType> ModuleType { get; set; }

    /// <summary>Upwards, in units.</summary>
    public float? TranslateY { get; set; }

    public float? TranslateX { get; set; }

    /// <summary>It stands only where the desktop has notices.</summary>
    public bool? NeedsNotices { get; set; }
}

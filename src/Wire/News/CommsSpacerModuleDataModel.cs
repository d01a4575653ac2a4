/*
 * Carries the height of a gap between modules; CommsModuleBaseJsonConverter makes it when
 * moduleType is "CommsSpacerModule".
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A gap.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsSpacerModuleDataModel : CommsModuleBaseModel
{
    public float? Height { get; set; }
}

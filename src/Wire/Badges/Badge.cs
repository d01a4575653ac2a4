/*
 * Describes a badge, and is the base of BadgeUserDataResponse, which adds the award to these
 * fields.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class Badge
{
    public int BadgeId { get; set; }
    public string? ImageName { get; set; }
    public string? Title { get; set; }
    public StringEnum<BadgeType> Type { get; set; }
    /// <summary>
    /// A string, so a structure has to be serialized before it is put here.
    /// </summary>
    public string? ClientConfigs { get; set; }
    public int? AssetBundleVersion { get; set; }
}

/*
 * Describes a reward for a level: its claim type, the level that grants it and the identifier of
 * its package.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LevelUpClaimableItemDataResponse
{
    public StringEnum<ClaimType> ClaimType { get; set; }
    public int GrantingLevel { get; set; }
    public string? PackageIdentifier { get; set; }
}

/*
 * Maps email_migrated and fb_migrated, both of which read as false when absent.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PreAuthMigrationResponse
{
    public bool EmailMigrated { get; set; }
    public bool FbMigrated { get; set; }
}

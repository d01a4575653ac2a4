/*
 * Carries an id and a secret as install_credentials of UserTokenInfoResponse; either may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class InstallCredentialsField
{
    public string? Id { get; set; }
    public string? Secret { get; set; }
}

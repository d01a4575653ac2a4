/*
 * Carries a token with its expiry, 0 when absent, and optional install credentials;
 * UserTokenResponse holds two of these.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UserTokenInfoResponse
{
    public string? Token { get; set; }
    public long Expiry { get; set; }
    public InstallCredentialsField? InstallCredentials { get; set; }
}

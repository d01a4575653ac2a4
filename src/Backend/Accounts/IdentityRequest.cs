/*
 * Holds the body of a request to the identity service, one shape for several calls. What a call
 * doesn't send stays null, so each handler checks what it needs.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Backend;

/// <summary>What clients send to the identity service, as far as it matters here.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed class IdentityRequest
{
    public LoginRequest? Login { get; set; }
    public LoginRequest? SecurityChallengeLogin { get; set; }
    public InstallRequest? InstallCredentials { get; set; }
    public string? Locale { get; set; }
    public bool? MarketingOptIn { get; set; }
    public string? Email { get; set; }
    public string? AuthCode { get; set; }

    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    internal sealed record LoginRequest(string? Type, string? Id, string? Secret);

    /// <summary>
    /// A missing Id is read as 0, a missing Secret as null. The naming strategy is repeated because
    /// it covers only the type that bears it.
    /// </summary>
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    internal sealed record InstallRequest(long Id, string? Secret);
}

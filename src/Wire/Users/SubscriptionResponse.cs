/*
 * Maps a subscription with its state; the three times stay texts as they were sent, so they must
 * be parsed before they are compared.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SubscriptionResponse
{
    public bool? FreeTrialDisqualified { get; set; }
    public StringEnum<SubscriptionsState> State { get; set; }
    public string? StartedAt { get; set; }
    public string? RenewedAt { get; set; }
    public string? ExpiresAt { get; set; }
}

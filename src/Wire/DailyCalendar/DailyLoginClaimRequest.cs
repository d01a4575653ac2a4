using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The gift that a player sees and wants.</summary>
/// <param name="Status">A number of <see cref="ClaimStatus"/>.</param>
/// <param name="Amount">Left out when there is none.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed record DailyLoginClaimRequest(string? Type, string? Identifier, int Status, int? Amount);

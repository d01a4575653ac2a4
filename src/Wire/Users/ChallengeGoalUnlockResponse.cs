/*
 * Carries solo_challenge_tokens, 0 when absent, and coin_balance, whose null tells a missing
 * balance from zero.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeGoalUnlockResponse
{
    public int? CoinBalance { get; set; }
    public int SoloChallengeTokens { get; set; }
}

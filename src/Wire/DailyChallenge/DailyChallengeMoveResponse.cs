/*
 * Answers a move in a daily challenge with the challenge, its status and games by string key. Null
 * members are left out of the JSON.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How the challenge stands after a word.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class DailyChallengeMoveResponse
{
    /// <summary>
    /// Named by hand, as the naming strategy would make it locale_code.
    /// </summary>
    [JsonProperty("locale")]
    public StringEnum<LocaleCode> LocaleCode { get; set; }

    public ChallengeResponse? Challenge { get; set; }
    public StringEnum<DailyChallengeStatusCode> Status { get; set; }
    public int BoardsRemainingBeforeAd { get; set; }
    public Dictionary<string, GameResponse>? Games { get; set; }
}

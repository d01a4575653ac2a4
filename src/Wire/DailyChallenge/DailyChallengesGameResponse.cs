/*
 * Answers with the day's games by string key, the index of a board and the count of boards left
 * before an ad.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The boards that the player may still play today.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class DailyChallengesGameResponse
{
    public Dictionary<string, GameResponse>? Games { get; set; }
    public int ChallengeBoardIndex { get; set; }
    public int BoardsRemainingBeforeAd { get; set; }
    /// <summary>
    /// Nullable, so it can be missing from the JSON; in DailyChallengeMoveResponse it is not.
    /// </summary>
    public StringEnum<DailyChallengeStatusCode>? Status { get; set; }
}

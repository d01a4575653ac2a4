/*
 * Carries the extra values of a solo challenge as snake_case JSON. All of them are nullable and
 * nulls are left out, so a reader can tell an unset value from 0 or false: a SoloStreakBonus of
 * false is written, one of null is not.
 */
using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class SoloChallengeExtraDataGameData : ISoloChallengeExtraData
{
    public int? ChallengeSequenceId { get; set; }
    public int? GoalAbsoluteIndex { get; set; }
    public int? SoloCurrentWinStreak { get; set; }
    public bool? SoloStreakBonus { get; set; }
    public int? SoloStreakBonusAmount { get; set; }
    public int? InitialGoalProgress { get; set; }
    public int? TileBoostPowerupBonusAmount { get; set; }
    public string? CustomGameboardName { get; set; }
    public bool? IsAdditionalDesperateBuyEnabled { get; set; }
    public int? MaxAdditionalDesperateBuys { get; set; }
    public List<int>? DesperateBuyProgressiveCosts { get; set; }
}

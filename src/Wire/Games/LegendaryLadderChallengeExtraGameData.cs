/*
 * Keeps a ladder game's own numbers within GameDataFields: the score to reach, the limit on
 * desperate buys and the paid ones used.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderChallengeExtraGameData
{
    public string? GameboardId { get; set; }
    public int TargetScore { get; set; }
    public int MaxDesperateBuysAllowed { get; set; }
    public int PaidDesperateBuysUsed { get; set; }
    public bool PotentialBonusAbility { get; set; }
}

/*
 * Holds the bonus tiles and points of one entry in StreakEffects.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeStreakEffect
{
    public int BonusTiles { get; set; }
    public int BonusPoints { get; set; }
}

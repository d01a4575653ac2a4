/*
 * Carries the state of a streak and its effects.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeStreakRevampData
{
    public bool Enabled { get; set; }
    public int MinMatchesWon { get; set; }
    public int CurrentStreakLevel { get; set; }
    /// <summary>
    /// JSON keys are texts, so the number 3 is written as "3" and parsed back on reading.
    /// </summary>
    public Dictionary<int, SoloChallengeStreakEffect>? StreakEffects { get; set; }
}

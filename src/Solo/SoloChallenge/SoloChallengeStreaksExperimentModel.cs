using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Solo;

/// <summary>How many wins in a row make which tiles better.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeStreaksExperimentModel
{
    public bool Enabled { get; set; }
    public int WinThreshold { get; set; }
    public int BonusTiles { get; set; }
    public int BonusPoints { get; set; }
}

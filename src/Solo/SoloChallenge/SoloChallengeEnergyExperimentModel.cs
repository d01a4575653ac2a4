using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Solo;

/// <summary>How the tickets for solo games come, and what they cost.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeEnergyExperimentModel
{
    public bool Enabled { get; set; }

    /// <summary>In seconds for one.</summary>
    public int EnergyRechargeRate { get; set; }
    public int MaxEnergyBalance { get; set; }
    public int CoinCost { get; set; }

    /// <summary>In seconds, before the player is offered some again unasked.</summary>
    public int RefillAutoPromptCooldown { get; set; }

    /// <summary>Up to which prizes may lift them.</summary>
    public int InvisibleMaxEnergyBalance { get; set; }
}

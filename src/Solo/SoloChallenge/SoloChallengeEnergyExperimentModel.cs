using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Solo;

/// <summary>How the tickets for solo games come, and what they cost.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeEnergyExperimentModel
{
    public bool Enabled { get; set; }

    /// <summary>In seconds, from one time to the next.</summary>
    public int EnergyRechargeRate { get; set; }

    /// <summary>That come at a time.</summary>
    public int EnergyRechargeAmount { get; set; } = 1;
    public int MaxEnergyBalance { get; set; }
    public int CoinCost { get; set; }

    /// <summary>Some come for a scene.</summary>
    [JsonProperty("w2e_refill_enabled")]
    public bool W2eRefillEnabled { get; set; }

    /// <summary>In seconds, before the player is offered some again unasked.</summary>
    public int RefillAutoPromptCooldown { get; set; }

    /// <summary>Up to which prizes may lift them.</summary>
    public int InvisibleMaxEnergyBalance { get; set; }
}

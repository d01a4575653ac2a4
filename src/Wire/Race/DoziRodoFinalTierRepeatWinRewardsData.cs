using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the last race brings when it is won again.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DoziRodoFinalTierRepeatWinRewardsData
{
    /// <summary>So many wins of the last race bring its own prize.</summary>
    public int AvailableAfter { get; set; }

    /// <inheritdoc cref="DoziRodoTiersData.Reward"/>
    public string Reward { get; set; } = "";
}

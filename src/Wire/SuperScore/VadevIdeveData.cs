using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What makes a game a super-score game.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class VadevIdeveData : IVadevIdeveData
{
    public long VadevIdeveEventId { get; set; }

    /// <summary>Of the player.</summary>
    [JsonProperty("super_ability")]
    public SuperAbilityProgress? SuperAbilityProgress { get; set; }

    public VadevIdeveConfiguration? Configuration { get; set; }

    IConfiguration? IVadevIdeveData.Configuration => Configuration;
}

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class VadevIdeveChallengeConfigData
{
    /// <summary>So many such games a player may have at once.</summary>
    public int GameCapLimit { get; set; }

    /// <summary>The rules of games that begin now.</summary>
    public VadevIdeveConfiguration? GameConfiguration { get; set; }

    public EndingDialogData? EventEndingDialog { get; set; }

    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    public sealed class EndingDialogData
    {
        /// <summary>The player is reminded once for each, the earliest first.</summary>
        public int[] DaysBeforeEndingSoon { get; set; } = [];
    }
}

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>An opponent of the solo challenge.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class SoloChallengeGoalConfigData
{
    public int DisplayedDifficulty { get; set; }

    /// <summary>Which of the theme's opponents it is.</summary>
    public int BotIndex { get; set; }
    public SoloChallengeGameConfigData? Config { get; set; }

    [JsonProperty("en")]
    public SoloChallengeBotData? LocaleBotUrl { get; set; }
}

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What is particular about a season.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class RewardsPassChallengeConfigData
{
    public Settings? Config { get; set; }

    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    public sealed class Settings
    {
        /// <summary>Of its pictures and its name.</summary>
        public string? ThemeKey { get; set; }

        /// <summary>The player has bought the gold pass.</summary>
        public bool HasPass { get; set; }

        /// <summary>He has the larger one.</summary>
        public bool HasPlus { get; set; }
    }
}

using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The puzzle of the day, as far as the player may know it.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDailyPuzzleGameData
{
    public GuildsDailyPuzzleBoardData? Board { get; set; }
    public List<GuildsDailyPuzzleMoveData>? Moves { get; set; }
    public StringEnum<GuildsDailyPuzzleGameState> State { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public int EndsAt { get; set; }

    public int? Streak { get; set; }

    /// <summary>What each number of stars brings.</summary>
    public Dictionary<string, Dictionary<string, GuildsDailyPuzzleRewardCoinProductData>>? RewardsConfig { get; set; }

    public GuildsDailyPuzzlePowerUpsData? PowerUps { get; set; }

    /// <summary>What this one has brought.</summary>
    public MultipleRewardsData? Rewards { get; set; }

    public bool? HasUsedDesperateBuy { get; set; }
}

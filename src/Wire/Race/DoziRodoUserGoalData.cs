using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How far the player is in the races.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DoziRodoUserGoalData
{
    /// <summary>The one that comes next, or runs; 0 is the first.</summary>
    public int Tier { get; set; }

    /// <summary>The last race that the player has begun.</summary>
    public DoziRodoLeaderboardData? Leaderboard { get; set; }

    public List<DoziRodoTiersData> RaceTiers { get; set; } = [];

    public int FinalTierWinsCompleted { get; set; }

    /// <summary>So often the last race can be won.</summary>
    public int FinalTierRepeatMaxWinCount { get; set; }

    public DoziRodoFinalTierRepeatWinRewardsData? FinalTierRepeatWinRewards { get; set; }
}

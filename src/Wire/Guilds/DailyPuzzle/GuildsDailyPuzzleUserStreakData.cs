using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How many puzzles the player has solved day by day.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDailyPuzzleUserStreakData
{
    public int? LongTermStreak { get; set; }
    public int? WeeklyStreak { get; set; }

    /// <summary>Those that are still to come. None for players without a club.</summary>
    public List<int?>? LongTermStreakMilestones { get; set; }

    public List<int>? WeeklyStreakMilestones { get; set; }
    public MultipleRewardsData? LongTermStreakRewards { get; set; }

    /// <summary>For streaks that were reached before there were gifts for them.</summary>
    public MultipleRewardsData? BackfilledRewards { get; set; }

    public MultipleRewardsData? WeeklyStreakRewards { get; set; }
}

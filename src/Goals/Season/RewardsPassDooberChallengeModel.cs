using Newtonsoft.Json;

namespace Lexaloo.Goals;

/// <summary>A season: keys open one level after the other.</summary>
public sealed class RewardsPassDooberChallengeModel : ChallengeModel
{
    public override ChallengeGroup Group => ChallengeGroup.Personal;

    /// <summary>All levels, bonus levels last.</summary>
    public List<RewardsPassChallengeReward> RewardsPassChallengeRewards { get; set; } = [];

    /// <summary>The one reached, from 0.</summary>
    public int Level { get; set; }

    /// <summary>The keys since that level.</summary>
    public int LevelProgress { get; set; }

    /// <summary>The keys from there to the next; 0 at the last.</summary>
    public int LevelTarget { get; set; }

    [JsonIgnore]
    public int DisplayedLevel => Level + 1;

    [JsonIgnore]
    public float ProgressPercent => LevelTarget > 0 ? (float)LevelProgress / LevelTarget : 1;

    [JsonIgnore]
    public SeasonTheme Theme =>
        new(GetChallengeConfigData<RewardsPassChallengeConfigData>()?.Config?.ThemeKey ?? SeasonTheme.First);

    /// <summary>Before the bonus levels, from 0.</summary>
    [JsonIgnore]
    public int LastUsualLevel => RewardsPassChallengeRewards.FindLastIndex(static level => level.BonusLevel != true);

    /// <summary>The player has bought the gold pass.</summary>
    [JsonIgnore]
    public bool HasPass => GetChallengeConfigData<RewardsPassChallengeConfigData>()?.Config?.HasPass == true;

    /// <summary>The larger one.</summary>
    [JsonIgnore]
    public bool HasPlus => GetChallengeConfigData<RewardsPassChallengeConfigData>()?.Config?.HasPlus == true;

    public override void Update(ChallengeResponse response)
    {
        base.Update(response);
        RewardsPassChallengeRewards = response.LevelRewards ?? RewardsPassChallengeRewards;
        (Level, LevelProgress, LevelTarget) = (
            response.Level ?? 0,
            response.LevelProgress ?? 0,
            response.LevelTarget ?? 0
        );
    }
}

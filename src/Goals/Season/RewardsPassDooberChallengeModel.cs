using Newtonsoft.Json;

namespace Lexaloo.Goals;

/// <summary>A season: keys open one level after the other.</summary>
public sealed class RewardsPassDooberChallengeModel : ChallengeModel
{
    /// <summary>All keys of the season that the player will have once those on their way have come.</summary>
    private int _expected;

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

    /// <summary>The keys since that level, with those on their way. They fill it, and the answer opens the next.</summary>
    [JsonIgnore]
    public int ShownProgress =>
        Math.Clamp(_expected - KeysOfLevels, LevelProgress, Math.Max(LevelProgress, LevelTarget));

    [JsonIgnore]
    public float ProgressPercent => LevelTarget > 0 ? (float)ShownProgress / LevelTarget : 1;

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

    /// <summary>Up to the one reached.</summary>
    private int KeysOfLevels =>
        RewardsPassChallengeRewards.Where(level => level.Level <= Level).Sum(static level => level.PointsToLevel);

    /// <summary>The player has claimed more keys, and there is no answer yet.</summary>
    public void Expect(int keys) => _expected = Math.Max(_expected, KeysOfLevels + LevelProgress) + keys;

    /// <summary>Nothing is on its way any more.</summary>
    public void EndExpecting() => _expected = 0;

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

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How the player stands in the event, and in his run.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderUserGoalData
{
    /// <summary>Of a run, in coins, when none is free.</summary>
    [JsonProperty("event_entry_cost")]
    public int EntryCost { get; set; }

    [JsonProperty("free_event_entries")]
    public int FreeEntriesRemaining { get; set; }

    /// <summary>What the player has paid for a run, and gets back if the event ends before he picks a power.</summary>
    public int CoinsBack { get; set; }

    /// <summary>Of another move in a game, for nothing.</summary>
    [JsonProperty("free_desperate_buys_uses")]
    public int FreeDesperateBuysRemaining { get; set; }

    /// <summary>For each further one in the same game.</summary>
    public List<int> DesperateBuyCoinCosts { get; set; } = [];

    [JsonProperty("db_extra_enabled")]
    public bool ExtraDesperateBuyEnabled { get; set; }

    [JsonProperty("extra_db_max_per_match")]
    public int ExtraDesperateBuysPerGame { get; set; }

    /// <summary>Before these the player picks an ability. They count from 0.</summary>
    public List<int> NormalUpgradeLevels { get; set; } = [];

    /// <summary>Beating these opponents brings no ability. They count from 1.</summary>
    [JsonProperty("bonus_upgrade_excluded")]
    public List<int> BonusUpgradeExcludedLevels { get; set; } = [];

    /// <summary>Nothing can be won in the last run any more.</summary>
    [JsonProperty("complete_run_called")]
    public bool RunIsComplete { get; set; }

    public LegendaryLadderTopScoringWord? TopScoringWord { get; set; }

    [JsonProperty("target_score_reached")]
    public int TargetScoresReached { get; set; }

    public int BotsDefeated { get; set; }

    /// <summary>None unless one has to be picked now.</summary>
    public LegendaryLadderLevelNormalAbilities? NormalAbilityChoices { get; set; }

    /// <summary>The last one.</summary>
    public LegendaryLadderLevelBonusAbility? BonusAbility { get; set; }

    /// <summary>In the order in which they came, bonuses too.</summary>
    [JsonProperty("abilities_selected")]
    public List<LegendaryLadderAbility> AccumulatedAbilities { get; set; } = [];

    [JsonProperty("show_difficulty_label")]
    public bool DisplayDifficulty { get; set; }

    /// <summary>For languages whose bag differs from the usual one.</summary>
    public Dictionary<string, List<LetterConfig>> TileBag { get; set; } = [];

    [JsonProperty("current_run_games")]
    public List<LegendaryLadderCurrentRunScores> CurrentRunScores { get; set; } = [];

    /// <summary>In this event.</summary>
    [JsonProperty("rewards_granted")]
    public List<string> MysteryBoxesGranted { get; set; } = [];

    /// <summary>For who reaches all target scores.</summary>
    [JsonProperty("mb_reward_id_target_score")]
    public string MysteryBoxNormalId { get; set; } = "";

    /// <summary>For who beats all opponents too.</summary>
    [JsonProperty("mb_reward_id_bot")]
    public string MysteryBoxBonusId { get; set; } = "";
}

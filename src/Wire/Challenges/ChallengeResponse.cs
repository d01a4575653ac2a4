/*
 * Carries a whole challenge: what it is, when it runs, its goals in Progress and what it brings in
 * Rewards. ChallengesResponse sends it in a list, ChallengeHubletProgressResponse by itself. Many
 * later fields concern particular kinds of challenge and are nullable, so a reader has to check
 * them first. Where a key is spelled out, the naming strategy would give another one.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A set of goals for some time, with how far the player has got.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeResponse
{
    public int Id { get; set; }
    public string? Name { get; set; }
    public StringEnum<ChallengeType> Type { get; set; }
    public StringEnum<ChallengeStatus> Status { get; set; }

    /// <summary>
    /// Without the attribute the key would be started_at_timestamp; the two times below follow the
    /// same pattern.
    /// </summary>
    [JsonProperty("started_at")]
    public long StartedAtTimestamp { get; set; }

    [JsonProperty("ended_at")]
    public long EndedAtTimestamp { get; set; }

    [JsonProperty("updated_at")]
    public long UpdatedAtTimestamp { get; set; }

    public Dictionary<string, float>? MinVersions { get; set; }
    public List<ChallengeProgress>? Progress { get; set; }
    public ChallengeRewards? Rewards { get; set; }
    /// <summary>
    /// A string, so a structure has to be serialized before it is put here.
    /// </summary>
    public string? ChallengeConfigData { get; set; }
    /// <summary>
    /// Two layers: each entry of the list maps text keys to conditions.
    /// </summary>
    public List<Dictionary<string, ChallengeWinCondition>>? WinConditions { get; set; }
    /// <summary>
    /// Each key leads to one bag; an entry with Text "A" and Count 9 stands for nine tiles of that
    /// letter.
    /// </summary>
    public Dictionary<string, List<LetterConfig>>? TileBags { get; set; }
    public Dictionary<string, ChallengeIntervalReward>? IntervalRewards { get; set; }
    public int Replays { get; set; }
    public List<RewardsPassChallengeReward>? LevelRewards { get; set; }
    public string? SeasonPassProductIdentifier { get; set; }
    public int? LevelProgress { get; set; }
    public int? LevelTarget { get; set; }
    public int? Level { get; set; }
    public SeasonPassPackageConfigs? PackageConfigs { get; set; }
    public int? StreakBonusCount { get; set; }
    public PersonalDailyGoalsStreaksData? DailyGoalStreaks { get; set; }
    public Badge? Badge { get; set; }

    /// <summary>
    /// A count, whereas the field below it is a time.
    /// </summary>
    [JsonProperty("free_sc_desperate_buys")]
    public int? AvailableFreeSoloChallengeDesperateBuy { get; set; }

    [JsonProperty("time_for_free_desperate_buy")]
    public long? NextFreeSoloChallengeDesperateBuyTime { get; set; }

    /// <summary>
    /// The limits for paying with a scene; NextW2eDesperateBuyTime and ShowW2EDesperateBuy belong
    /// to the same offer.
    /// </summary>
    [JsonProperty("w2e_desp_buy_exvo_data")]
    public W2EDesperateBuyExvoConfigData? W2eDesperateBuyConfig { get; set; }

    /// <summary>From when on a scene pays for another move, in seconds of Unix time.</summary>
    [JsonProperty("time_for_w2e_desperate_buy")]
    public long? NextW2eDesperateBuyTime { get; set; }

    /// <summary>
    /// The key doesn't mention scenes, though the name does.
    /// </summary>
    [JsonProperty("show_desperate_buy_option")]
    public bool? ShowW2EDesperateBuy { get; set; }

    [JsonProperty("sc_ms2_streak_revamp_data")]
    public SoloChallengeStreakRevampData? SoloChallengeStreakRevampData { get; set; }
    public DoziRodoUserGoalData? DoziRodoData { get; set; }
    public DedidAdozavUserGoalData? DedidAdozavData { get; set; }
    public LegendaryLadderUserGoalData? LegendaryLadderData { get; set; }
}

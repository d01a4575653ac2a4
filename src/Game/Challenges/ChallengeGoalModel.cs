/*
 * Holds one goal as the back end last told it and derives a few values that aren't stored.
 * ChallengeModel makes a new goal for each one told, fills it through Update, then hands it the
 * LocalState of the goal that stood at the same place before. From storage the properties are
 * filled directly, without Update. Config and attempt data stay raw until a caller asks for them
 * as a class.
 */
using Brisko.Core.Util;
using Lexaloo.Simulation;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>One goal of a challenge, as the back end counts it.</summary>
public class ChallengeGoalModel
{
    public ChallengeGoalModelLocalState LocalState { get; set; } = new();
    public int Index { get; set; }
    public ChallengeGoalType Type { get; set; }

    /// <summary>A letter, a theme, a number: what it means, the type says.</summary>
    public string? SubTypeString { get; set; }

    public int Progress { get; set; }
    /// <summary>
    /// Progress may pass it: 15 of 10 gives a PercentComplete of 1.5. At 0 that is 0, as nothing
    /// can be divided by it.
    /// </summary>
    public int GoalValue { get; set; }
    public string? Category { get; set; }
    public bool Completed { get; set; }
    public bool? Repeatable { get; set; }
    public JObject? AttemptMeta { get; set; }
    public bool? AttemptsMayFail { get; set; }
    public bool? LastAttemptFailed { get; set; }
    public string? WordToSpellProgress { get; set; }
    public int BypassAttemptWaitCoinCost { get; set; }
    public ChallengeRewards? Rewards { get; set; }
    public List<int>? StarThresholds { get; set; }
    public JObject? GameData { get; set; }

    /// <summary>In Unix seconds.</summary>
    public long? NextAttemptAt { get; set; }

    public string? GoalConfigData { get; set; }

    /// <summary>
    /// "7" gives 7; a letter or a theme gives null.
    /// </summary>
    [JsonIgnore]
    public int? SubTypeNumber => StringUtil.TryParseInvariant(SubTypeString, out int number) ? number : null;

    /// <summary>More than 1 for who has done more than was asked.</summary>
    [JsonIgnore]
    public float PercentComplete => GoalValue == 0 ? 0 : Math.Max((float)Progress / GoalValue, 0);

    /// <summary>The kind of game that moves it forward; none when any does, or none.</summary>
    [JsonIgnore]
    public GameType? GameType => Type.GameTypeOf();

    /// <summary>Members of a club have it in place of another.</summary>
    [JsonIgnore]
    public bool IsClubGoal => Type is ChallengeGoalType.ClubMatesMove or ChallengeGoalType.ClubCollectXTrophiesGoal;

    /// <summary>
    /// Goes by the back end's flag and doesn't compare Progress with GoalValue. ChallengeModel
    /// counts its completed goals by this.
    /// </summary>
    public bool IsGoalComplete() => Completed;

    public void MarkCompletionAcknowledged() => LocalState.IsCompletionAcknowledged = true;

    public void MarkSeen() => LocalState.IsNew = false;

    public void MarkGoalClaimed() => LocalState.IsPendingInSession = false;

    /// <summary>
    /// Parsed again at each call. Null without data or when it can't be read; the text must be a
    /// JSON object, as a list fails too.
    /// </summary>
    public T? GetChallengeGoalConfigData<T>()
        where T : class => ChallengeData.Read<T>(GoalConfigData, $"goal {Index} of type {Type}");

    public T? GetChallengeGoalAttemptMetadata<T>()
        where T : class => ChallengeData.Read<T>(AttemptMeta, $"the attempts at goal {Index} of type {Type}");

    /// <summary>
    /// Overwrites with null what the answer lacks, where ChallengeModel keeps some older values.
    /// LocalState is left alone.
    /// </summary>
    public virtual void Update(ChallengeProgress progress)
    {
        (Index, Type, SubTypeString) = (progress.Index, progress.Type.Value, progress.Subtype);
        (Progress, GoalValue, Completed) = (progress.Progress, progress.GoalValue, progress.Completed);
        (Category, Repeatable, AttemptMeta) = (progress.Category, progress.Repeatable, progress.AttemptMeta);
        (AttemptsMayFail, LastAttemptFailed) = (progress.AttemptsMayFail, progress.LastAttemptFailed);
        (WordToSpellProgress, NextAttemptAt) = (progress.WordToSpellProgress, progress.NextAttemptAt);
        BypassAttemptWaitCoinCost = progress.BypassAttemptWaitCoinCost;
        (Rewards, StarThresholds) = (progress.Rewards, progress.StarThresholds);
        (GoalConfigData, GameData) = (progress.GoalConfigData, progress.GameData);
    }
}

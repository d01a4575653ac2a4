/*
 * Answers for one ladder how far the player has come, which opponent is next and what can be won.
 * Almost everything is worked out from ChallengeModel at each read; only the interval rewards are
 * kept. Goals must lie in the order of their Index, since GetGoalForIndex goes by position while
 * LatestCompletedGoalIndex returns the goal's own Index.
 */
using Brisko.Core.Util;

namespace Lexaloo.Solo;

/// <summary>A ladder within its sequence. It holds nothing but asks its challenge, which changes with each update.</summary>
/// <param name="LadderIndex">From 0.</param>
public sealed record SoloChallenge(
    SoloChallengeModel ChallengeModel,
    SoloChallengeSequence ParentSequence,
    int LadderIndex
)
{
    public const int StarsPerGoal = 3;

    /// <summary>
    /// Filled when IntervalRewards is first read and kept from then on, so later changes to the
    /// model's rewards don't show here.
    /// </summary>
    private List<SoloChallengeIntervalReward>? _intervalRewards;

    /// <param name="goal">None for any of the ladder.</param>
    public bool IsPlayedIn(GameModel? game, int? goal = null) =>
        game?.GameData.ChallengeId == ChallengeModel.Id && (goal is null || goal == game.GameData.GoalIndex);

    /// <summary>
    /// Makes a new list at each read, so keep it in a local when reading it repeatedly.
    /// </summary>
    public IReadOnlyList<SoloChallengeGoalModel> Goals => [.. ChallengeModel.Goals];

    /// <summary>
    /// Goals never attempted count as 0: with 3 stars, 2 stars and no attempt, the progress is 5 of
    /// 9.
    /// </summary>
    public int MasteryProgress => Goals.Sum(StarsOf);
    public int MasteryStarTotal => ChallengeModel.NumGoals * StarsPerGoal;

    /// <summary>Of the last one that is, whatever lies before it; -1 for none.</summary>
    public int LatestCompletedGoalIndex => Goals.LastOrDefault(static goal => goal.Completed)?.Index ?? -1;

    /// <summary>
    /// One past the last beaten, but never past the end. Of 5 goals, none beaten gives 0, index 1
    /// beaten gives 2, and index 4 beaten stays 4. Without goals it is -1, for which
    /// GetGoalForIndex returns null.
    /// </summary>
    public int LatestPlayableGoalIndex => Math.Min(ChallengeModel.NumGoals - 1, LatestCompletedGoalIndex + 1);
    public SoloChallengeGoalModel? LatestPlayableGoal => GetGoalForIndex(LatestPlayableGoalIndex);

    /// <summary>
    /// The number after the first dot of a key is read as a percentage, so 50 becomes 0.5; a key
    /// without a readable one counts as 0.
    /// </summary>
    public IReadOnlyList<SoloChallengeIntervalReward> IntervalRewards =>
        _intervalRewards ??= SoloChallengeIntervalReward.ListOf(
            ChallengeModel.IntervalRewards,
            static key => ReadPercent(key.Split('.')) ?? 0,
            MasteryStarTotal
        );

    /// <summary>
    /// A reward whose star goal is just reached is still the current one: with goals at 3, 6 and 9,
    /// 6 stars give the second and 7 the third. Past the last it is null.
    /// </summary>
    public SoloChallengeIntervalReward? CurrentIntervalReward =>
        IntervalRewards.FirstOrDefault(reward => reward.StarGoal >= MasteryProgress);

    public bool IsChallengeCompleted => ChallengeModel.NumGoals == ChallengeModel.NumGoalsCompleted.Value;
    public bool HasAttempted => Goals.Any(HasAttempts);
    public int Replays => ChallengeModel.Replays;

    /// <summary>The package that waits for whoever beats its last opponent.</summary>
    public string? RewardId => Goals.LastOrDefault()?.Rewards?.Claimables is [{ Id: var id }, ..] ? id : null;

    /// <summary>For whoever beats its last opponent.</summary>
    public Badge? Badge => Goals.LastOrDefault()?.Rewards?.Badges?.FirstOrDefault();

    public IEnumerable<SoloChallengeGoalModel> GoalsWithIncompleteMastery =>
        Goals.Where(static goal => StarsOf(goal) < StarsPerGoal);

    /// <summary>
    /// The sort is stable, so goals with equally many stars stay in ladder order.
    /// </summary>
    public IEnumerable<SoloChallengeGoalModel> IncompleteMasteryGoalsSortedByFewestStars =>
        GoalsWithIncompleteMastery.OrderBy(StarsOf);

    public IEnumerable<SoloChallengeGoalModel> IncompleteMasteryGoalsSortedByLowestBot =>
        GoalsWithIncompleteMastery.OrderBy(static goal => goal.Index);

    public bool HasIncompleteMasteryGoals => GoalsWithIncompleteMastery.Any();

    public SoloChallengeGoalModel? GetGoalForIndex(int index) => Goals.ElementAtOrDefault(index);

    internal static int StarsOf(SoloChallengeGoalModel goal) => goal.GetChallengeGoalAttemptMetadata()?.Stars ?? 0;

    /// <returns>None without a second part.</returns>
    internal static float? ReadPercent(string[] parts) =>
        parts is [_, var percent, ..]
            ? (StringUtil.TryParseInvariant(percent, out float number) ? number / 100 : 0)
            : null;

    private static bool HasAttempts(SoloChallengeGoalModel goal) => goal.GetChallengeGoalAttemptMetadata() is not null;
}

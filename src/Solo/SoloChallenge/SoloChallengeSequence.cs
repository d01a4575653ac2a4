/*
 * Joins the model of a sequence with those of its ladders and works out how far the player has
 * come. Nearly everything is computed anew from the ladders on each read, so it follows their
 * models without being told; only the interval rewards are kept once read. AllGoals strings the
 * goals together in ladder order, and a goal's place there is its absolute index. Progress is
 * counted from the start up to the first gap, for goals as for ladders.
 */
using Brisko.Core.Util;

namespace Lexaloo.Solo;

/// <summary>
/// Ladders that are climbed one after the other. Goals are numbered within their ladder and, as games do it, over the whole
/// sequence. Like its ladders it holds nothing.
/// </summary>
public sealed class SoloChallengeSequence
{
    /// <summary>
    /// Filled on the first read and kept as long as this object lives, so later changes to the
    /// rewards or to the star total don't reach it.
    /// </summary>
    private List<SoloChallengeIntervalReward>? _intervalRewards;

    public SoloChallengeSequence(SoloChallengeModel sequenceChallengeModel, IEnumerable<SoloChallengeModel> ladders)
    {
        SequenceChallengeModel = sequenceChallengeModel;
        // The ladders receive this sequence while it is still being built. Its model is already
        // set by then, but SoloChallenges isn't, so their constructor mustn't read it.
        SoloChallenges = [.. ladders.Select((ladder, index) => new SoloChallenge(ladder, this, index))];
    }

    public SoloChallengeModel SequenceChallengeModel { get; }

    public IReadOnlyList<SoloChallenge> SoloChallenges { get; }

    public int Id => SequenceChallengeModel.Id;
    public string? ThemeKey => Config?.ThemeKey;
    public string? SequenceType => Config?.SequenceType;
    /// <summary>
    /// False as well when there is no configuration.
    /// </summary>
    public bool IsFlashSoloChallenge => SequenceType == SoloChallengeSequenceTypes.Flash;

    public EventCarouselSection EventSection =>
        IsFlashSoloChallenge ? EventCarouselSection.FlashSoloChallenge : EventCarouselSection.SoloChallenge;
    public string? EventName => SequenceChallengeModel.Name;
    public int NumberOfGoals => SoloChallenges.Sum(static ladder => ladder.Goals.Count);
    public bool HasAttempted => SoloChallenges.Any(static ladder => ladder.HasAttempted);

    /// <summary>For all stars; -1 for none.</summary>
    public int BadgeRewardId => IntervalRewards is [.., { Badge: { } badge }] ? badge.BadgeId : -1;

    public bool HasBadgeReward => BadgeRewardId != -1;

    /// <summary>
    /// ReadShare turns each key into a share of all stars: with 30 stars in the sequence, a key of
    /// 6 gives 0.2. A key that can't be read gives 0.
    /// </summary>
    public IReadOnlyList<SoloChallengeIntervalReward> IntervalRewards =>
        _intervalRewards ??= SoloChallengeIntervalReward.ListOf(
            SequenceChallengeModel.IntervalRewards,
            ReadShare,
            MasteryStarTotal
        );

    /// <summary>Over the whole sequence, up to the first opponent that wasn't beaten; -1 for none.</summary>
    public int LatestCompletedGoalIndex => AllGoals.TakeWhile(static goal => goal.Completed).Count() - 1;

    /// <summary>
    /// Capped at the last goal: of 10 goals with the first 4 beaten it is 4, and with all beaten 9.
    /// Without goals it is -1.
    /// </summary>
    public int LatestPlayableGoalIndex => Math.Min(NumberOfGoals - 1, LatestCompletedGoalIndex + 1);

    /// <summary>The first opponent that wasn't beaten; the last one when all were.</summary>
    public SoloChallengeGoalModel? LatestPlayableGoal =>
        AllGoals.FirstOrDefault(static goal => !goal.Completed) ?? AllGoals.LastOrDefault();

    /// <summary>
    /// The count is checked because All is true for an empty list, and a sequence without ladders
    /// isn't completed.
    /// </summary>
    public bool ChallengeCompleted =>
        SoloChallenges.Count > 0 && SoloChallenges.All(static ladder => ladder.IsChallengeCompleted);

    /// <summary>Of the ladder that the player climbs, or the last one when he is through.</summary>
    public int LatestUnlockedLadderIndex => Math.Min(CountCompletedLadders(), SoloChallenges.Count - 1);

    /// <summary>
    /// Null without ladders, as the index is -1 then.
    /// </summary>
    public SoloChallenge? LatestUnlockedLadder => SoloChallenges.ElementAtOrDefault(LatestUnlockedLadderIndex);
    /// <summary>
    /// -1 until the first ladder is completed, which makes LatestCompletedLadder null.
    /// </summary>
    public int LatestCompletedLadderIndex => CountCompletedLadders() - 1;
    public SoloChallenge? LatestCompletedLadder => SoloChallenges.ElementAtOrDefault(LatestCompletedLadderIndex);

    public int MasteryStarTotal => SoloChallenges.Sum(static ladder => ladder.MasteryStarTotal);
    public int MasteryProgress => SoloChallenges.Sum(static ladder => ladder.MasteryProgress);
    public bool IsMasteryCompleted => MasteryProgress == MasteryStarTotal;

    /// <summary>The next one to reach; 0 when there is none.</summary>
    public int CurrentIntervalRewardIndex =>
        Math.Max(IntervalRewards.ToList().FindIndex(reward => reward.StarGoal > MasteryProgress), 0);

    /// <summary>
    /// A goal that was just reached still counts here, while CurrentIntervalRewardIndex has moved
    /// on: with goals at 10 and 20 and 10 stars, this is the reward for 10 and the index is 1. Null
    /// once the stars exceed every goal.
    /// </summary>
    public SoloChallengeIntervalReward? CurrentIntervalReward =>
        IntervalRewards.FirstOrDefault(reward => reward.StarGoal >= MasteryProgress);

    /// <summary>The last one that was reached.</summary>
    public SoloChallengeIntervalReward? PreviousIntervalReward =>
        IntervalRewards.TakeWhile(reward => reward.StarGoal <= MasteryProgress).LastOrDefault();

    public IEnumerable<SoloChallengeGoalModel> GoalsWithIncompleteMastery =>
        SoloChallenges.SelectMany(static ladder => ladder.GoalsWithIncompleteMastery);

    /// <summary>
    /// Goals with equally many stars stay in the order of the ladders, since OrderBy is stable.
    /// </summary>
    public IEnumerable<SoloChallengeGoalModel> IncompleteMasteryGoalsSortedByFewestStars =>
        GoalsWithIncompleteMastery.OrderBy(SoloChallenge.StarsOf);

    /// <summary>
    /// Sorted within each ladder only; the ladders follow one another in their own order.
    /// </summary>
    public IEnumerable<SoloChallengeGoalModel> IncompleteMasteryGoalsSortedByLowestBot =>
        SoloChallenges.SelectMany(static ladder => ladder.IncompleteMasteryGoalsSortedByLowestBot);

    public bool HasIncompleteMasteryGoals => GoalsWithIncompleteMastery.Any();

    private SoloChallengeConfig? Config => SequenceChallengeModel.GetChallengeConfigData()?.Config;

    /// <summary>
    /// Absolute indexes are places in this order, so it must stay ladder by ladder.
    /// </summary>
    private IEnumerable<SoloChallengeGoalModel> AllGoals => SoloChallenges.SelectMany(static ladder => ladder.Goals);

    /// <summary>
    /// An id of null matches no ladder.
    /// </summary>
    public SoloChallenge? FindSoloChallengeById(int? challengeId) =>
        SoloChallenges.FirstOrDefault(ladder => ladder.ChallengeModel.Id == challengeId);

    public SoloChallenge? FindSoloChallengeFromAbsoluteGoalId(int absoluteGoalIndex)
    {
        // Sums up the goals until they pass the index. With two ladders of 5 goals, index 4 is in
        // the first (5 > 4) and index 5 in the second (10 > 5); index 10 gives null.
        var goals = 0;
        return SoloChallenges.FirstOrDefault(ladder => (goals += ladder.Goals.Count) > absoluteGoalIndex);
    }

    /// <returns>-1 for a goal that isn't here.</returns>
    public int GetAbsoluteGoalIndexInSequenceWithIds(int challengeId, int goalIndex) =>
        FindSoloChallengeById(challengeId)?.GetGoalForIndex(goalIndex) is { } goal
            ? GetAbsoluteGoalIndexInSequenceWithGoal(goal)
            : -1;

    /// <inheritdoc cref="GetAbsoluteGoalIndexInSequenceWithIds"/>
    public int GetAbsoluteGoalIndexInSequenceWithGoal(ChallengeGoalModel goal) =>
        AllGoals.ToList().FindIndex(other => ReferenceEquals(other, goal));

    /// <summary>
    /// Stops at the first ladder that isn't completed, so one completed beyond it doesn't count.
    /// </summary>
    private int CountCompletedLadders() =>
        SoloChallenges.TakeWhile(static ladder => ladder.IsChallengeCompleted).Count();

    /// <summary>A key without a point names the stars themselves.</summary>
    private float ReadShare(string key) =>
        SoloChallenge.ReadPercent(key.Split('.'))
        ?? (StringUtil.TryParseInvariant(key, out float stars) && MasteryStarTotal > 0 ? stars / MasteryStarTotal : 0);
}

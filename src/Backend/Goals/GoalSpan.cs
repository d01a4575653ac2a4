using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The goals of each day, each week, or another time that comes again.</summary>
/// <param name="span">How long they are open.</param>
/// <param name="rhythm">After so long the next begin.</param>
/// <param name="beginningOf">Of the span to which a time belongs.</param>
/// <param name="goalsOf">Those of a span, by its beginning.</param>
/// <param name="badge">For whoever reaches all of them.</param>
/// <param name="complete">Adds what only this kind tells.</param>
internal sealed class GoalSpan(
    ChallengeType type,
    TimeSpan span,
    TimeSpan rhythm,
    Func<DateTimeOffset, DateTimeOffset> beginningOf,
    Func<Call, DateTimeOffset, IReadOnlyList<Goal>> goalsOf,
    int? badge,
    Action<Call, HqxId, ChallengeResponse>? complete = null
) : ChallengeKind
{
    public override ChallengeType Type => type;

    public int? Badge => badge;

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    )
    {
        if (!PersonalGoals.AreOn(call))
            yield break;
        for (var start = beginningOf(since); start <= until; start += rhythm)
            if (start + span > since && goalsOf(call, start) is { Count: > 0 } goals)
                if (Make(call, player, start, goals) is { Progress.Count: > 0 } challenge)
                    yield return challenge;
    }

    public ChallengeResponse? Current(Call call, HqxId player) =>
        Find(call, player, call.Now, call.Now).FirstOrDefault();

    private ChallengeResponse Make(Call call, HqxId player, DateTimeOffset start, IReadOnlyList<Goal> goals)
    {
        var facts = new GoalFacts(call, player, start, start + span);
        // Who joins in the meantime keeps what he has begun with. Who leaves could win no trophies any more.
        var isInClub = Clubs.JoinedAt(call, player) <= start.ToUnixTimeSeconds();
        var challenge = new ChallengeResponse
        {
            Id = IdOf(start),
            Type = new(type),
            StartedAtTimestamp = start.ToUnixTimeSeconds(),
            EndedAtTimestamp = (start + span).ToUnixTimeSeconds(),
            Badge = badge is { } id ? Badges.Find(call, id) : null,
            Progress =
            [
                .. from one in goals.Index()
                let isReached = PersonalGoals.IsReached(call, player, IdOf(start), one.Index)
                let goal = Choose(one.Item, isInClub, isReached, facts)
                where goal is not null
                select ToProgress(goal, one.Index, isReached, facts),
            ],
        };
        complete?.Invoke(call, player, challenge);
        return challenge;
    }

    /// <param name="isReached">Then it stays the one that was, also for who has left his club since.</param>
    /// <returns>None when the player can't reach it, and has nothing to do instead.</returns>
    private static Goal? Choose(Goal goal, bool isInClub, bool isReached, GoalFacts facts) =>
        goal.InClub is { } theirs
        && facts.IsInReach(theirs)
        && (isInClub || isReached && facts.Count(goal) < goal.Target)
            ? theirs
        : facts.IsInReach(goal) ? goal
        : goal.Otherwise;

    private static ChallengeProgress ToProgress(Goal goal, int index, bool isReached, GoalFacts facts)
    {
        // The trophies of a club that has closed are gone.
        var count = isReached ? goal.Target : facts.Count(goal);
        return new ChallengeProgress
        {
            Index = index,
            Type = new(goal.Type),
            Subtype = goal.Subtype,
            WordToSpellProgress = goal is { Type: ChallengeGoalType.PlayLettersFromWord, Subtype: { } word }
                ? facts.Spell(word)
                : null,
            Progress = Math.Min(count, goal.Target),
            GoalValue = goal.Target,
            Completed = count >= goal.Target,
            Rewards = new ChallengeRewards
            {
                PersonalPoints = goal.Keys,
                Claimables = [new ChallengePackage { Id = PersonalGoals.PackageOf(goal.Keys) }],
            },
        };
    }
}

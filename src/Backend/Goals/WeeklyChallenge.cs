/*
 * Gives players one shared goal a week and rewards the move that completes it. Find walks the
 * weeks of a time span, and Describe builds the challenge of one week, counting progress anew
 * through GoalFacts. After a stored move, Progress asks Find for the current week, pays badge and
 * box if they are due, and reports the result. The box's source text holds the challenge id and so
 * marks the week as paid.
 */
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>One large goal a week for everybody, with a badge and a box, where players have no goals of their own.</summary>
internal sealed class WeeklyChallenge : ChallengeKind, IBackendFeature
{
    private const string Goals = "WeeklyChallenges";
    private const string NoKeys = "0";

    private static readonly TimeSpan Week = TimeSpan.FromDays(7);

    public override ChallengeType Type => ChallengeType.Weekly;

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(this);
        routes.On<MoveStored>((call, news) => Progress(call, news.Player));
    }

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    )
    {
        if (PersonalGoals.AreOn(call))
            yield break;
        // Starts at the beginning of the week rather than at since, so a week already under way is
        // included. With since and until both now, that week is the one result.
        for (var start = GameDay.WeekOf(since); start <= until; start += Week)
            yield return Describe(call, player, start);
    }

    private void Progress(Call call, HqxId player)
    {
        if (Partners.Has(player) || Find(call, player, call.Now, call.Now).FirstOrDefault() is not { } challenge)
            return;
        var (goal, source) = (challenge.Progress![0], $"weekly challenge {challenge.Id}");
        // The box added below makes HasClaimable true, so later moves in a completed week report
        // progress without a second reward.
        var isReached = goal.Completed && !call.Feature<Wallet>().HasClaimable(call, player, source);
        if (isReached)
        {
            Badges.Award(call, player, Badges.WeekOfGoals);
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    player,
                    BoxOf(call),
                    source,
                    new ClaimableInventoryItemData { GrantedFromChallengeId = challenge.Id }
                );
        }
        call.Feature<Challenges>().TellProgress(call, player, challenge, isReached ? [goal] : [], isReached);
    }

    private ChallengeResponse Describe(Call call, HqxId player, DateTimeOffset start)
    {
        var goals = call.Options.Content.Settings[Goals].Split(' ');
        // Goals take turns by week number: with 4 goals, week 9 takes index 1. A fifth goal would
        // make that index 4, so a change in the list's length can swap the goal of a running week.
        // Abs keeps the index from being negative.
        var goal = Goal.ReadAll(goals[Math.Abs(GoalCalendar.CountSince(start, Week)) % goals.Length], NoKeys)[0];
        var count = new GoalFacts(call, player, start, start + Week).Count(goal);
        var badge = Badges.Find(call, Badges.WeekOfGoals);
        return new ChallengeResponse
        {
            Id = IdOf(start),
            Type = new(Type),
            StartedAtTimestamp = start.ToUnixTimeSeconds(),
            EndedAtTimestamp = (start + Week).ToUnixTimeSeconds(),
            Badge = badge,
            Rewards = new()
            {
                Badges = badge is null ? [] : [badge],
                Claimables = [new ChallengePackage { Id = BoxOf(call) }],
            },
            Progress =
            [
                new()
                {
                    // What is shown stops at the target, while completion compares the full count:
                    // 12 of 10 shows as 10 and completed.
                    Type = new(goal.Type),
                    Subtype = goal.Subtype,
                    Progress = Math.Min(count, goal.Target),
                    GoalValue = goal.Target,
                    Completed = count >= goal.Target,
                },
            ],
        };
    }

    private static string BoxOf(Call call) =>
        (string)
            JObject.Parse(call.Options.Content.VariableOf("lxo2_economy_sources", "source_wc_complete_package")!)[
                "id"
            ]!;
}

/*
 * Adds a daily challenge of three goals and pays a box for each goal that is reached. Whenever a
 * move is stored, Progress looks at the player's current challenge, lets Promise pay for goals
 * that are newly complete, and passes the result on to Challenges.
 */
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.Client.Gallery;

/// <summary>The goals of the first edition's days, with a box for each.</summary>
internal sealed class OutsideGoals : IBackendFeature
{
    private const string Box = "mystery_box_league_bronze";

    private static readonly IReadOnlyList<Goal> Goals = Goal.ReadAll("WordsPlayed*1 Points*40 PlayVowels*9", "0 0 0");

    private readonly GoalSpan _day = new(
        ChallengeType.DailyGoal,
        span: TimeSpan.FromDays(1),
        rhythm: TimeSpan.FromDays(1),
        GameDay.Of,
        static (_, _) => Goals,
        badge: null,
        static (_, _, challenge) =>
        {
            foreach (var goal in challenge.Progress!)
                goal.Rewards = new ChallengeRewards { Claimables = [new ChallengePackage { Id = Box }] };
        }
    );

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(_day);
        routes.On<MoveStored>((call, news) => Progress(call, news.Player));
    }

    private void Progress(Call call, HqxId player)
    {
        // Partners get no goals here, and without a current challenge there is nothing to count.
        if (Partners.Has(player) || _day.Current(call, player) is not { } challenge)
            return;
        // ToList makes Promise run exactly once per goal. Run again, it would find the boxes it
        // has just added and report that nothing was reached.
        var reached = challenge.Progress!.Where(goal => Promise(call, player, challenge, goal)).ToList();
        // True only with the move that completes the last goal, because later moves reach nothing
        // new.
        var isOver = reached.Count > 0 && challenge.Progress!.TrueForAll(static goal => goal.Completed);
        call.Feature<Challenges>().TellProgress(call, player, challenge, reached, isOver);
    }

    /// <returns>Whether the goal was reached just now.</returns>
    private static bool Promise(Call call, HqxId player, ChallengeResponse challenge, ChallengeProgress goal)
    {
        // The source, such as "challenge 12 goal 0", is the memory of what was paid: a goal stays
        // completed after later moves, but a claimable found under its source stops a second box.
        var source = $"challenge {challenge.Id} goal {goal.Index}";
        if (!goal.Completed || call.Feature<Wallet>().HasClaimable(call, player, source))
            return false;
        call.Feature<Wallet>()
            .AddClaimable(
                call,
                player,
                Box,
                source,
                new ClaimableInventoryItemData { ClaimType = new(ClaimType.DailyGoal) }
            );
        return true;
    }
}

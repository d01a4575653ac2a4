using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>
/// Claims the keys of goals. What is tapped in one go is sent together. The inventory alone says which keys wait; here
/// stand only those that were just tapped, until their answer has come.
/// </summary>
public sealed class PersonalGoalsListManager : InjectableBase, IWaitingToSend, IEventSubscriber<ChallengesUpdatedEvent>
{
    private static readonly TimeSpan Gathering = TimeSpan.FromSeconds(1);

    private readonly ChallengesManager _challenges;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly Alarm _timer;
    private readonly HashSet<long> _claimed = [];
    private readonly List<long> _waiting = [];
    private int _waitingKeys;

    /// <summary>Claims of which nobody has been told yet whether they have come.</summary>
    private int _sent;

    public PersonalGoalsListManager(
        ChallengesManager challenges,
        EconomyManager economy,
        ExvoManager experiments,
        Scheduler scheduler,
        Outbox outbox
    )
    {
        (_challenges, _economy, _experiments, _timer) = (challenges, economy, experiments, new Alarm(scheduler));
        outbox.WhenLate<PrizeClaim>(this, (_, _) => FetchGoals());
        Init(challenges, economy, experiments);
    }

    public bool IsEnabled => Optimization.IsOn();

    /// <summary>Also those that are over or haven't begun.</summary>
    public IEnumerable<PersonalChallengeModel> PersonalChallenges => _challenges.PersonalChallenges;

    bool IWaitingToSend.HasSomethingToSend => _waiting.Count > 0;

    internal ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.PersonalGoalList);

    private RewardsPassDooberChallengeModel? Season =>
        _challenges.GetEarliestActiveChallenge(ChallengeType.SeasonPassDooberEvent) as RewardsPassDooberChallengeModel;

    /// <summary>The player has reached the goal, and its keys wait for him.</summary>
    public bool IsClaimable(ChallengeModel challenge, ChallengeGoalModel goal) =>
        goal.IsGoalComplete() && ClaimablesOf(challenge, goal).Any();

    public bool IsClaimed(ChallengeModel challenge, ChallengeGoalModel goal) =>
        goal.IsGoalComplete() && !ClaimablesOf(challenge, goal).Any();

    /// <summary>From now on the goal counts as claimed, unless the back end doesn't give its keys.</summary>
    /// <returns>Whether there was something to claim.</returns>
    public bool Claim(ChallengeModel challenge, ChallengeGoalModel goal)
    {
        long[] ids = [.. ClaimablesOf(challenge, goal).Select(static item => item.Id)];
        if (ids.Length == 0)
            return false;
        _claimed.UnionWith(ids);
        _waiting.AddRange(ids);
        // Those of an earlier season count there.
        if (challenge.EndedAtTimestamp > Season?.StartedAtTimestamp)
            _waitingKeys += goal.Rewards?.PersonalPoints ?? 0;
        goal.MarkGoalClaimed();
        _timer.Set(Gathering, () => SendNow().DoNotAwait(Log<PersonalGoalsListManager>.Instance));
        return true;
    }

    /// <summary>Keys are on their way to the season.</summary>
    public bool IsClaiming => _waiting.Count > 0 || _sent > 0;

    public async Task SendNow()
    {
        _timer.Cancel();
        if (_waiting.Count == 0)
            return;
        long[] ids = [.. _waiting];
        _waiting.Clear();
        _sent++;
        // They have flown to the season's bar by now.
        Season?.Expect(_waitingKeys);
        _waitingKeys = 0;
        TellOfSeason();
        var haveCome = await _economy.ClaimClaimableInventoryItems(ids) is not null || await HaveLeft(ids);
        _claimed.ExceptWith(ids);
        if (haveCome)
            await FetchGoals();
        if (_claimed.Count == 0)
        {
            Season?.EndExpecting();
            TellOfSeason();
        }
        _sent--;
        GameEventBus.Instance.Dispatch(new GoalsClaimedEvent(haveCome));
    }

    /// <summary>The keys of a goal are told before it, unless the line was down.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        var missing = (
            from id in eventData.ChallengesIds
            let challenge = _challenges.GetChallengeById(id) as PersonalChallengeModel
            where challenge is not null
            from goal in challenge.Progress ?? []
            where goal.LocalState.IsPendingInSession && IsClaimed(challenge, goal)
            select goal
        ).ToList();
        if (missing.Count == 0)
            return;
        missing.ForEach(static goal => goal.MarkGoalClaimed());
        _economy.FetchCurrentUserInventory();
    }

    protected override void InitializeInternal() => Events.Add<ChallengesUpdatedEvent>(this);

    protected override void DoLogout()
    {
        _timer.Cancel();
        _waiting.Clear();
        _waitingKeys = 0;
        _claimed.Clear();
    }

    private void TellOfSeason()
    {
        if (Season is { } season)
            GameEventBus.Instance.Dispatch(new ChallengesUpdatedEvent([season.Id]));
    }

    /// <summary>What was told of streak and season may have been told to a line that was down.</summary>
    private Task FetchGoals() => _challenges.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);

    /// <summary>Keys may have come though their answer was lost. Then they wait no more.</summary>
    private async Task<bool> HaveLeft(long[] ids)
    {
        await _economy.FetchCurrentUserInventory();
        return !ids.Any(_economy.ClaimableItemMap.ContainsKey);
    }

    private IEnumerable<ClaimableItemModel> ClaimablesOf(ChallengeModel challenge, ChallengeGoalModel goal) =>
        _economy
            .UnclaimedPersonalGoalItems()
            .Where(item =>
                item.Data.GrantedFromChallengeId == challenge.Id
                && item.Data.GrantedFromGoalIndex == goal.Index
                && !_claimed.Contains(item.Id)
            );
}

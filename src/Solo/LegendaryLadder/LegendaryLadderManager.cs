using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Solo;

/// <summary>
/// The ladder that runs now, and the player's run on it. All of it is asked of the back end's challenge, so it changes with
/// each <see cref="ChallengesUpdatedEvent"/>, and a log-out leaves nothing.
/// </summary>
public sealed partial class LegendaryLadderManager : InjectableBase
{
    /// <summary>No game begins shortly before the end.</summary>
    private const int ChallengeEndingMarginInSeconds = 60;

    private readonly ILegendaryLadderService _service;
    private readonly ChallengesManager _challenges;
    private readonly FeatureProgressionManager _features;
    private readonly PlayerStatsManager _statistics;
    private readonly EconomyManager _economy;
    private readonly GamesManager _games;
    private readonly UserManager _users;
    private readonly MysteryBoxManager _boxes;
    private readonly Alarm _end;
    private readonly Outbox _outbox;

    /// <summary>As of the last news of the event.</summary>
    private readonly Observable<bool> _hasRun = new(false);

    /// <summary>A run has begun that isn't known here, so it looks as if one had to be paid for.</summary>
    private bool _lacksRun;

    /// <summary>As the event may be over when it is asked, after the machine has slept.</summary>
    private int _coinsBack;

    public LegendaryLadderManager(
        ILegendaryLadderService service,
        ChallengesManager challenges,
        FeatureProgressionManager features,
        PlayerStatsManager statistics,
        EconomyManager economy,
        GamesManager games,
        UserManager users,
        MysteryBoxManager boxes,
        Scheduler scheduler,
        Outbox outbox
    )
    {
        (_service, _challenges, _features, _statistics) = (service, challenges, features, statistics);
        (_economy, _games, _users, _boxes) = (economy, games, users, boxes);
        (_end, _outbox) = (Own(new Alarm(scheduler)), outbox);
        outbox.WhenLate<LadderRunStart>(this, (_, _) => LearnOfRun());
        outbox.WhenLate<LadderPowerChoice>(this, (choice, _) => CatchUpWith(choice.Game));
        Init(challenges, features, statistics, economy, games, users, boxes, outbox);
    }

    /// <summary>Whether there is a ladder is known only then.</summary>
    public Task WhenEventsKnown => _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync();

    /// <summary>The event, up to its last second.</summary>
    public LegendaryLadderChallengeModel? ChallengeModel =>
        _challenges.GetEarliestActiveChallenge(ChallengeType.LegendaryLadderChallenge) as LegendaryLadderChallengeModel;

    public LegendaryLadderUserGoalData? UserGoalData => ChallengeModel?.LegendaryLadderUserGoalData;

    /// <summary>The player can play now.</summary>
    public bool IsChallengeActive =>
        UserGoalData is not null
        && SecondsLeftForEvent > 0
        && _features.IsFeatureUnlocked(MilestoneFeatureNames.LegendaryLadder);

    /// <summary>0 without an event.</summary>
    public int ChallengeId => ChallengeModel?.Id ?? 0;

    public string? ThemeKey => ChallengeModel?.GetChallengeConfigData()?.Config?.ThemeKey;

    /// <summary>In Unix seconds.</summary>
    public long ChallengeStartedAtTimestamp => ChallengeModel?.StartedAtTimestamp ?? 0;

    /// <inheritdoc cref="ChallengeStartedAtTimestamp"/>
    public long ChallengeEndedAtTimestamp =>
        ChallengeModel is { EndedAtTimestamp: var end } ? end - ChallengeEndingMarginInSeconds : 0;

    public long SecondsLeftForEvent => Math.Max(ChallengeEndedAtTimestamp - TimeUtils.ServerUnix(), 0);

    public int DaysLeftForEvent => (int)Math.Ceiling(SecondsLeftForEvent / (double)TimeUtils.DayInSeconds);

    public bool IsEventEndingSoon => SecondsLeftForEvent < TimeUtils.DayInSeconds;

    /// <summary>Of a run, in coins, when none is free.</summary>
    public int EntryCost => UserGoalData?.EntryCost ?? 0;

    public int FreeEntriesRemaining => UserGoalData?.FreeEntriesRemaining ?? 0;

    /// <summary>There is no answer yet to a run that the player has asked for. He needs no more coins for it.</summary>
    public bool IsRunOnItsWay => _outbox.IsOpen(new LadderRunStart(ChallengeId));

    /// <summary>For all target scores and for all opponents. Those of earlier events wait too.</summary>
    public IEnumerable<MysteryBoxModel> GetUnclaimedMysteryBoxes() =>
        _boxes
            .GetUnclaimedMysteryBoxes(ClaimType.LegendaryLadderNormal)
            .Concat(_boxes.GetUnclaimedMysteryBoxes(ClaimType.LegendaryLadderBonus));

    /// <summary>Begins a run, or goes on with one that is open.</summary>
    /// <returns>
    /// Whether there is one now, and it is known here. It is open when it isn't: <see cref="CatchUp"/> asks again for it.
    /// </returns>
    public async Task<Verdict> StartRunAsync()
    {
        var cost = FreeEntriesRemaining > 0 ? 0 : EntryCost;
        var verdict = await _economy.Pay(
            PriceOf(cost) with
            {
                MayBePaid = IsRunOnItsWay,
            },
            () => _service.StartRun(new(ChallengeId), cost),
            static begun => begun.CoinBalance
        );
        // The run may cost something by now.
        if (verdict == Verdict.Refused)
            await FetchChallengeForUpdate();
        return verdict == Verdict.Taken && !await LearnOfRun() ? Verdict.Open : verdict;
    }

    /// <summary>Of a run, or of another move in it. Whoever leaves for the store loses his place.</summary>
    internal static Price PriceOf(int coins) => new(coins, "legendary_ladder") { LeadsToStore = false };

    /// <returns>What the player has paid for a run and gets back, as the event has ended before he could play. Once.</returns>
    public int TakeCoinsBack()
    {
        var coins = UserGoalData?.CoinsBack ?? _coinsBack;
        _coinsBack = 0;
        return coins;
    }

    /// <summary>Learns what came of a run that is over. Its boxes wait from then on.</summary>
    public async Task<bool> CompleteRunAsync()
    {
        // The back end gives them with the last game's end.
        var boxes = _economy.FetchCurrentUserInventory();
        var answer = await _service.CompleteRun();
        await boxes;
        if (!Succeeded(answer, nameof(CompleteRunAsync)))
            return false;
        FetchChallengeForUpdate().DoNotAwait(Log<LegendaryLadderManager>.Instance);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        return true;
    }

    /// <returns>Whether everything here is as the back end has it.</returns>
    public Task<bool> FetchChallengeForUpdate() =>
        ChallengeId is > 0 and var id
            ? _challenges.FetchChallengeById(ChallengePollType.ChallengeUpdate, id, force: true)
            : Task.FromResult(false);

    protected override Task DoLogin()
    {
        SessionEvents.Add<ChallengesUpdatedEvent>(Follow);
        SessionEvents.Add<FeatureMilestoneUpdatedEvent>(Follow);
        ScheduleEnd();
        return Task.CompletedTask;
    }

    protected override void DoLogout()
    {
        _end.Cancel();
        (_lacksRun, _coinsBack, _hasRun.Value) = (false, 0, false);
    }

    private async Task<bool> LearnOfRun()
    {
        // The back end tells of it by itself, too, mostly in the moment of its answer. What comes first will do.
        var fetched = IsRunOpen ? Task.FromResult(true) : FetchChallengeForUpdate();
        await Task.WhenAny(fetched, _hasRun.WhenValueIsTrueAsync());
        _lacksRun = !IsRunOpen && !await fetched;
        return !_lacksRun;
    }

    /// <summary>There is another event, or the player may take part now.</summary>
    private void Follow()
    {
        _coinsBack = UserGoalData?.CoinsBack ?? _coinsBack;
        _hasRun.Value = IsRunOpen;
        ScheduleEnd();
        HomeLists.Update();
    }

    private void ScheduleEnd()
    {
        _end.Cancel();
        if (IsChallengeActive)
            _end.SetFor(ChallengeEndedAtTimestamp * TimeUtils.SecondInMillis, HomeLists.Update);
    }

    private static bool Succeeded<T>(ServiceClientResult<T> answer, string what)
    {
        if (answer is { IsSuccessful: true, ResponseValue: not null })
            return true;
        Log<LegendaryLadderManager>.Error("{0} call failed with error {1}", what, answer.ErrorInfo);
        return false;
    }
}

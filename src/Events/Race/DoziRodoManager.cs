using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Events;

/// <summary>The word race: who is first to make enough good moves wins. All steps are the back end's.</summary>
public sealed class DoziRodoManager
    : InjectableBaseWithModel<DoziRodoManagerModel>,
        IEventCarouselFeature,
        IFeatureCarouselFeature,
        IDoziRodoManager,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private readonly ChallengesManager _challenges;
    private readonly IDoziRodoService _service;
    private readonly UserManager _users;
    private readonly ExvoManager _experiments;
    private readonly FeatureProgressionManager _progression;
    private readonly MysteryBoxManager _boxes;
    private readonly ConfigManager _config;
    private readonly TimeToLiveTracker _fetched = new(nameof(DoziRodoManager));

    public DoziRodoManager(
        ChallengesManager challenges,
        IDoziRodoService service,
        UserManager users,
        ExvoManager experiments,
        FeatureProgressionManager progression,
        MysteryBoxManager boxes,
        ConfigManager config
    )
    {
        (_challenges, _service, _users) = (challenges, service, users);
        (_experiments, _progression, _boxes, _config) = (experiments, progression, boxes, config);
        Init(challenges, users, experiments, progression, boxes, config);
    }

    public DoziRodoChallengeModel? DoziRodoChallengeModel =>
        _challenges.GetEarliestActiveChallenge(ChallengeType.DoziRodoChallenge) as DoziRodoChallengeModel;

    public DoziRodoUserGoalData? UserGoalData => DoziRodoChallengeModel?.Goal;

    public DoziRodoLeaderboardData? CurrentLeaderboard => UserGoalData?.Leaderboard;

    /// <summary>Also ends for who has won all that there is to win, and knows it.</summary>
    public bool IsChallengeActive =>
        IsOn("enabled")
        && !(HasExhaustedWins && Model.CompletedEvent == DoziRodoChallengeModel?.Id)
        && _progression.IsFeatureUnlocked(MilestoneFeatureNames.DoziRodo)
        && UserGoalData is { RaceTiers.Count: > 0 };

    /// <summary>Whether the player sees after his turns where he is.</summary>
    public bool IsATUXElementEnabled => IsOn("atux_surfacing");

    public RaceStatus CurrentRaceStatus =>
        CurrentLeaderboard?.Status.Value switch
        {
            null => RaceStatus.NotStarted,
            DoziRodoLeaderboardStatus.Active => RaceStatus.InProgress,
            DoziRodoLeaderboardStatus.Won when UnclaimedBox is not null => RaceStatus.RaceEnded,
            DoziRodoLeaderboardStatus.Lost when CurrentLeaderboard.Id != Model.SeenRace => RaceStatus.RaceEnded,
            _ => HasExhaustedWins ? RaceStatus.Complete : RaceStatus.NotStarted,
        };

    /// <summary>A race is over, and the player hasn't been shown how it ended.</summary>
    public bool HasNewResult => CurrentRaceStatus == RaceStatus.RaceEnded && CurrentLeaderboard!.Id != Model.ToldRace;

    /// <summary>The rules of the race that the player sees: the last one, until he knows its result.</summary>
    public DoziRodoTiersData? CurrentTierData => UserGoalData?.RaceTiers.ElementAtOrDefault(CurrentTier);

    public int CurrentTier =>
        CurrentRaceStatus is RaceStatus.InProgress or RaceStatus.RaceEnded
            ? CurrentLeaderboard!.Tier
            : UserGoalData?.Tier ?? 0;

    /// <summary>The package for who wins the race that the player sees.</summary>
    public string? CurrentReward =>
        CurrentTier == UserGoalData?.RaceTiers.Count - 1
        && UserGoalData?.FinalTierRepeatWinRewards is { } further
        && LastWinsBefore >= further.AvailableAfter
            ? further.Reward
            : CurrentTierData?.Reward;

    /// <summary>The package for who joins his first race of this event. None where there is no such gift.</summary>
    public string? Welcome =>
        CurrentLeaderboard is null
        && _experiments.GetOptimization(ExvoOptimizations.DoziRodo)?.GetOrDefaultVariable("opt_in_reward", "")
            is { Length: > 0 } package
            ? package
            : null;

    /// <summary>For a race of this event that the player has won. He opens it there.</summary>
    public MysteryBoxModel? UnclaimedBox => Boxes.FirstOrDefault(IsOfThisEvent);

    /// <summary>For a race that he can't go to any more.</summary>
    public MysteryBoxModel? LeftBox => Boxes.FirstOrDefault(box => !IsChallengeActive || !IsOfThisEvent(box));

    /// <summary>The event has ended while the player ran, and he doesn't know it yet.</summary>
    public bool HasLeftRace => Model.Place > 0 && DoziRodoChallengeModel is null;

    /// <summary>Of the player, in the last race.</summary>
    public int Steps => CurrentLeaderboard?.Rankings.Find(racer => racer.Id == _users.CurrentUser?.HqxId)?.Score ?? 0;

    /// <summary>1 leads; 0 without a race.</summary>
    public int Position =>
        1 + (CurrentLeaderboard?.Rankings.FindIndex(racer => racer.Id == _users.CurrentUser?.HqxId) ?? -1);

    public bool IsIntroductionDue =>
        IsChallengeActive && CurrentLeaderboard is null && Model.IntroducedEvent != DoziRodoChallengeModel!.Id;

    public EventCarouselSection EventSection => EventCarouselSection.DoziRodoChallenge;

    public bool ShouldShowEventCard => IsChallengeActive;

    public long EventStartedAt => DoziRodoChallengeModel?.StartedAtTimestamp ?? 0;

    public long EventEndsAt => DoziRodoChallengeModel?.EndedAtTimestamp ?? 0;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.DoziRodo;

    public int CardCount => ShouldShowEventCard ? 1 : 0;

    public ChallengeType? EventChallengeType => ChallengeType.DoziRodoChallenge;

    public Task WhenEventsKnown =>
        Task.WhenAll(
            _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync(),
            _progression.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync()
        );

    /// <summary>How often the player had won the last race before the one that he sees.</summary>
    private int LastWinsBefore =>
        (UserGoalData?.FinalTierWinsCompleted ?? 0)
        - (
            CurrentRaceStatus == RaceStatus.RaceEnded
            && CurrentLeaderboard!.Status.Value == DoziRodoLeaderboardStatus.Won
                ? 1
                : 0
        );

    /// <summary>Each of the races. The last one can be won more often.</summary>
    public bool HasWonAll => UserGoalData?.FinalTierWinsCompleted > 0;

    /// <summary>None where there is no limit.</summary>
    public int? LastWinsLeft =>
        UserGoalData is { FinalTierRepeatMaxWinCount: > 0 and var most, FinalTierWinsCompleted: var wins }
            ? Math.Max(0, most - wins)
            : null;

    private bool HasExhaustedWins => LastWinsLeft == 0;

    private IEnumerable<MysteryBoxModel> Boxes => _boxes.GetUnclaimedMysteryBoxes(ClaimType.DoziRodoChallenge);

    /// <summary>Steps are made in games with others.</summary>
    public static bool IsValidGameType(GameType type) => type is GameType.Classic or GameType.FastPlay;

    public bool ShouldMarkStep(IGameModel game, int points) =>
        IsOn("valid_word_icon")
        && IsChallengeActive
        && CurrentRaceStatus == RaceStatus.InProgress
        && IsValidGameType(game.GameType)
        && points >= CurrentTierData?.MoveThreshold;

    /// <returns>What the player has got for joining; none when no race runs now.</returns>
    public async Task<IReadOnlyList<PackageProductResponse>?> StartRace()
    {
        if (await _service.StartDoziRodo() is not { IsSuccessful: true, ResponseValue: { } answer })
            return null;
        // The event may have ended meanwhile.
        if (DoziRodoChallengeModel is not { } challenge)
            return null;
        challenge.Goal = answer.ToGoal();
        _challenges.SaveTold(challenge);
        await FetchRacers();
        return CurrentRaceStatus == RaceStatus.InProgress ? answer.ReadWelcome() : null;
    }

    /// <summary>The others go on without telling.</summary>
    public async Task FetchLeaderboard()
    {
        if (!_fetched.IsStale(_config.CurrentConfiguration.DoziRodoFetchLeaderboardDataFreshnessIntervalInSec))
            return;
        using var fetch = _fetched.StartTracker();
        if (
            await _challenges.FetchClassicChallengesByType(
                ChallengePollType.ChallengeUpdate,
                [ChallengeType.DoziRodoChallenge],
                shouldPrune: true,
                force: true
            )
        )
            fetch.MarkSuccessful();
    }

    /// <summary>The result doesn't come by itself any more. The box waits at the race.</summary>
    public void MarkResultAsTold()
    {
        if (!HasNewResult)
            return;
        Save(model => model.ToldRace = CurrentLeaderboard!.Id);
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
    }

    public void MarkResultsAsSeen()
    {
        if (CurrentLeaderboard is not { Status.Value: not DoziRodoLeaderboardStatus.Active, Id: var race })
            return;
        Model.SeenRace = race;
        Save();
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
    }

    public void MarkCompletionAsSeen()
    {
        Model.CompletedEvent = DoziRodoChallengeModel?.Id ?? 0;
        Save();
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
    }

    /// <summary>The player has been told that his race ended with its event.</summary>
    public void ForgetLeftRace() => Save(static model => model.Place = 0);

    public void MarkIntroductionAsSeen() => Save(model => model.IntroducedEvent = DoziRodoChallengeModel?.Id ?? 0);

    public void ForgetIntroduction() => Save(static model => model.IntroducedEvent = 0);

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        var place = CurrentRaceStatus == RaceStatus.InProgress ? Position : 0;
        // Of a race whose event is over nothing else is known any more.
        if (DoziRodoChallengeModel is not null && place != Model.Place)
            Save(model => model.Place = place);
        FetchRacers().DoNotAwait(Log<DoziRodoManager>.Instance);
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<ChallengesUpdatedEvent>(this);
        return Task.CompletedTask;
    }

    private bool IsOfThisEvent(MysteryBoxModel box) => box.Claimable.Data.ChallengeId == DoziRodoChallengeModel?.Id;

    private bool IsOn(string variable) => _experiments.IsOn(ExvoOptimizations.DoziRodo, variable);

    private async Task FetchRacers()
    {
        HqxId[] strangers =
        [
            .. (CurrentLeaderboard?.Rankings ?? [])
                .Select(static racer => racer.Id)
                .Where(id => _users.GetUser(id)?.Profile is null),
        ];
        if (strangers.Length > 0)
            await _users.FetchUsersAndProfilesByHqxIds(UserGroup.DoziRodoLeaderboard, strangers);
    }
}

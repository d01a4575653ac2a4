using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Goals;

/// <summary>Knows what the lists of goals show: their sections, which goal comes next, and those of the open game.</summary>
public sealed partial class PersonalGoalsListUIManager
    : InjectableBaseWithModel<PersonalGoalsListUIManagerModel>,
        IDeepLinkHandler,
        IEventSubscriber<GoalsClaimedEvent>
{
    /// <summary>In the order in which the list has them, unless an experiment says another.</summary>
    private static readonly (PersonalGoalsSection Section, ChallengeType Type, string Name)[] Sections =
    [
        (PersonalGoalsSection.DailyGoals, ChallengeType.PersonalDailyGoal, "k3_daily_goals"),
        (PersonalGoalsSection.PremiumDailyGoals, ChallengeType.PersonalPremiumDailyGoal, "k3_premium_goal"),
        (PersonalGoalsSection.WeeklyChallenge, ChallengeType.PersonalWeeklyChallenge, "k3_weekly_challenge"),
        (
            PersonalGoalsSection.ExtWeeklyChallenge,
            ChallengeType.PersonalExtendedWeeklyChallenge,
            "k3_ext_weekly_challenge"
        ),
        (PersonalGoalsSection.EventChallenge, ChallengeType.PersonalSoloChallenge, "k3_solo_series"),
        (PersonalGoalsSection.SeasonalChallenge, ChallengeType.PersonalSeasonalChallenge, "k3_seasonal_goals"),
        (PersonalGoalsSection.WeekendChallenge, ChallengeType.PersonalWeekendChallenge, "k3_weekend_goals"),
    ];

    private readonly PersonalGoalsListManager _goals;
    private readonly ChallengesManager _challenges;
    private readonly RewardsPassManager _pass;
    private readonly GameboardManager _gameboard;
    private readonly NavigationManager _navigation;
    private readonly DialogManager _dialogs;
    private readonly Func<IGoalClubs?> _clubs;
    private readonly Func<IGoalGames?> _games;

    public PersonalGoalsListUIManager(
        PersonalGoalsListManager goals,
        ChallengesManager challenges,
        RewardsPassManager pass,
        GameboardManager gameboard,
        NavigationManager navigation,
        DialogManager dialogs,
        DeepLinkManager links,
        Func<IGoalClubs?> clubs,
        Func<IGoalGames?> games
    )
    {
        (_goals, _challenges, _pass, _clubs, _games) = (goals, challenges, pass, clubs, games);
        (_gameboard, _navigation, _dialogs) = (gameboard, navigation, dialogs);
        links.RegisterDeepLinkHandler(DeepLinkHandler.PersonalGoalsListUIManager, this);
        Init(goals, challenges, pass, gameboard, navigation);
    }

    public PersonalDailyGoalChallengeModel? ActiveDailyGoalChallenge =>
        _challenges.GetEarliestActiveChallenge(ChallengeType.PersonalDailyGoal) as PersonalDailyGoalChallengeModel;

    /// <summary>As it was told for each day that is known.</summary>
    public IEnumerable<PersonalDailyGoalsStreaksData> DailyGoalStreaks =>
        _goals
            .PersonalChallenges.OfType<PersonalDailyGoalChallengeModel>()
            .Select(static day => day.Streak)
            .OfType<PersonalDailyGoalsStreaksData>();

    /// <summary>All goals whose keys wait.</summary>
    public int ClaimableGoalsCount =>
        GetSections()
            .Sum(section => section.Challenge.Progress!.Count(goal => _goals.IsClaimable(section.Challenge, goal)));

    public bool IsGoalOfTodayClaimable =>
        ActiveDailyGoalChallenge is { Progress: { } goals } today
        && goals.Exists(goal => _goals.IsClaimable(today, goal));

    /// <summary>The first in the list whose keys wait.</summary>
    public PersonalChallengeGoalDefinition? NextClaimable =>
        (
            from section in GetSections()
            from goal in section.Challenge.Progress!
            where _goals.IsClaimable(section.Challenge, goal)
            select new PersonalChallengeGoalDefinition(section.Challenge, goal)
        ).FirstOrDefault();

    /// <summary>Whether there are goals that the player hasn't seen.</summary>
    public bool HasNewChallenges =>
        GetSections().Exists(static section => section.Challenge is { IsNew: true, HasNewGoals: true });

    public static string GetSectionName(PersonalGoalsSection section) =>
        Array.Find(Sections, row => row.Section == section).Name is { } name ? LocMain.Text(name) : "";

    /// <returns>The first kind of tokens that it brings, and how many; an empty pair if it brings none.</returns>
    public static KeyValuePair<string?, int> CollectionCoinRewardForGoal(ChallengeRewards? rewards) =>
        (rewards?.CollectionCoins ?? [])
            .Where(static coins => coins.Key != "lxo_store_hider")
            .Select(static coins => KeyValuePair.Create<string?, int>(coins.Key, coins.Value))
            .FirstOrDefault();

    /// <summary>
    /// Those that have goals now. The order is that of the experiment, then that of the table. While a season is young,
    /// the gold pass may come first.
    /// </summary>
    public List<PersonalGoalsListSectionData> GetSections()
    {
        var wanted = _goals.Optimization?.GetJSONVariable<List<string>>("section_index_order") ?? [];
        if (IsGoldFirst())
            wanted.Insert(0, $"{PersonalGoalsSection.PremiumDailyGoals}");
        return
        [
            .. from row in Sections
            let rank = wanted.IndexOf($"{row.Section}")
            orderby rank < 0 ? int.MaxValue : rank
            let challenge = _challenges.GetEarliestActiveChallenge(row.Type, ChallengeGroup.Personal)
                as PersonalChallengeModel
            where challenge?.NumGoals > 0
            where !IsLocked(challenge) || _pass.IsVipForSale
            select new PersonalGoalsListSectionData(row.Section, challenge),
        ];
    }

    public bool IsCompleteAndClaimed(ChallengeModel challenge) =>
        !IsLocked(challenge) && challenge.Progress?.TrueForAll(goal => _goals.IsClaimed(challenge, goal)) == true;

    /// <summary>Its goals need the gold pass, which the player hasn't.</summary>
    public bool IsLocked(ChallengeModel challenge) =>
        challenge.Type == ChallengeType.PersonalPremiumDailyGoal && !_pass.HasVipForCurrentSeason;

    /// <summary>What the goal asks for stays a surprise until the player has the gold pass.</summary>
    public bool IsMystery(ChallengeModel challenge) => IsLocked(challenge) && IsGoldMystery;

    public bool IsGoldMystery => _goals.Optimization.IsOn("premium_goals_mystery_enabled");

    /// <summary>The one of a chain that the player is at: the first that isn't claimed, or the last.</summary>
    public ChallengeGoalModel GetProgressingGoal(ChallengeModel challenge) =>
        challenge.Progress!.Find(goal => !_goals.IsClaimed(challenge, goal)) ?? challenge.Progress[^1];

    /// <summary>
    /// What to go for once something was claimed: whatever else can be claimed, then the goal of the same challenge that needs
    /// the least, and only then one of another. Goals that come forward by claiming are nothing to go for.
    /// </summary>
    public PersonalChallengeGoalDefinition? GetNextGoal(ChallengeModel claimed)
    {
        var goals = (
            from section in GetSections()
            let challenge = section.Challenge
            where !IsLocked(challenge)
            orderby challenge.Id == claimed.Id descending
            from goal in challenge.IsChained ? [GetProgressingGoal(challenge)] : challenge.Progress!
            where !_goals.IsClaimed(challenge, goal)
            select new PersonalChallengeGoalDefinition(challenge, goal)
        ).ToList();
        return goals.Find(found => _goals.IsClaimable(found.Challenge, found.Goal))
            ?? goals.Where(found => found.Challenge.Id == claimed.Id).MaxBy(GoalProgression)
            ?? goals
                .Where(static found => found.Goal.Type != ChallengeGoalType.ClaimPersonalDailyGoals)
                .MaxBy(GoalProgression);
    }

    /// <summary>The day's goal that the player has only as a member of his club, until he has seen it in the list.</summary>
    public PersonalChallengeGoalDefinition? GetNewClubGoal() =>
        _clubs()?.ShouldShowPglUnlockAnimation == true
        && ActiveDailyGoalChallenge is { } day
        && day.Progress?.Find(static goal => goal.IsClubGoal) is { } goal
            ? new(day, goal)
            : null;

    public void MarkClubGoalSeen() => _clubs()?.SetSeenPglUnlockAnimation(hasSeen: true);

    /// <summary>When the next goals of a section begin, in seconds from now.</summary>
    public long? GetTimeUntilNext(ChallengeType type) =>
        _goals
            .PersonalChallenges.Where(challenge => challenge.Type == type && challenge.IsUpcoming)
            .Select(static challenge => (long?)challenge.TimeUntilStartSeconds)
            .Min();

    public void MarkChallengeGoalsSeen(IReadOnlyList<ChallengeModel> challenges)
    {
        foreach (var challenge in challenges)
        {
            challenge.MarkSeen();
            challenge.Progress?.ForEach(static goal => goal.MarkSeen());
        }
        _challenges.SaveChallenges();
        // Badges that told of them go.
        GameEventBus.Instance.Dispatch(
            new ChallengesUpdatedEvent([.. challenges.Select(static challenge => challenge.Id)])
        );
    }

    /// <summary>Whether there are goals for the open game, also when all of them were claimed.</summary>
    public bool HasGoalsForGameboard => AllGoalsForGameboard.Any();

    /// <summary>What a move in the open game may bring forward: first what can be claimed, then the rest.</summary>
    public IReadOnlyList<PersonalChallengeGoalDefinition> GetGoalsForGameboard() =>
        [
            .. AllGoalsForGameboard
                .Where(found => !_goals.IsClaimed(found.Challenge, found.Goal))
                .OrderByDescending(static found => found.Goal.IsGoalComplete()),
        ];

    private IEnumerable<PersonalChallengeGoalDefinition> AllGoalsForGameboard =>
        _goals.IsEnabled && GameTypeOfGoals(_gameboard.GameboardState?.GameType) is { } type
            ? from section in GetSections()
            let challenge = section.Challenge
            where !IsLocked(challenge)
            from goal in challenge.IsChained ? [GetProgressingGoal(challenge)] : challenge.Progress!
            // Words of solo games count for the goals that ask for words.
            where goal.GameType == type || type == GameType.SoloSeries && goal.Type.IsAboutWords()
            select new PersonalChallengeGoalDefinition(challenge, goal)
            : [];

    /// <summary>The same goal with its latest numbers; none when its time is over.</summary>
    public PersonalChallengeGoalDefinition? Refresh(PersonalChallengeGoalDefinition found) =>
        _challenges.GetChallengeById(found.Challenge.Id) is PersonalChallengeModel { IsActive: true } challenge
        && challenge.Progress?.ElementAtOrDefault(found.Goal.Index) is { } goal
            ? new(challenge, goal)
            : null;

    /// <summary>The player has looked at the goals, or the board has pointed at them.</summary>
    public void MarkPersonalGoalsListGameboardInteraction() =>
        Save(static model => model.LastPersonalGoalsListGameboardInteractionTimestamp = TimeUtils.ServerUnixMS());

    /// <summary>The one that needs the least; none when all are reached.</summary>
    public PersonalChallengeGoalDefinition? GoalClosestToCompletion() =>
        GetGoalsForGameboard().Where(static found => !found.Goal.IsGoalComplete()).MaxBy(GoalProgression);

    /// <summary>From 0 to 1.</summary>
    public static float GoalProgression(PersonalChallengeGoalDefinition? found)
    {
        if (found is not var (challenge, goal))
            return 0;
        var before = GoalTexts.GetPreviousGoalTarget(challenge, goal);
        return Math.Clamp((float)(goal.Progress - before) / Math.Max(goal.GoalValue - before, 1), 0, 1);
    }

    /// <summary>Opens the list, if there is one.</summary>
    public void ShowPersonalGoals() => ShowPersonalGoals(null);

    /// <param name="scrollToGoal">The one that the list goes to; else it is the first that can be claimed.</param>
    public void ShowPersonalGoals(PersonalChallengeGoalDefinition? scrollToGoal)
    {
        // Whoever is there already has tapped on what asks for the day's goals.
        if (_dialogs.DialogStack.GetDialog<RewardsPassScreenViewModel>() is { } screen)
            screen.ShowGoalsFrom(
                scrollToGoal ?? (ActiveDailyGoalChallenge is { Progress: [var first, ..] } day ? new(day, first) : null)
            );
        else if (_pass.HasActiveChallenge)
            _navigation.NavigateTo(
                NavigationRoute.RewardsPass,
                new RewardsPassNavigationRouteParameters
                {
                    ScrollToGoal = scrollToGoal,
                    BackNavigationParams = _gameboard.GetWayBack(),
                }
            );
    }

    /// <returns>The first of this kind that the list shows.</returns>
    public PersonalChallengeGoalDefinition? GetGoalDefinitionFromGoalType(ChallengeGoalType? type) =>
        (
            from section in GetSections()
            let challenge = section.Challenge
            from goal in challenge.IsChained ? [GetProgressingGoal(challenge)] : challenge.Progress!
            where goal.Type == type
            select new PersonalChallengeGoalDefinition(challenge, goal)
        ).FirstOrDefault();

    /// <summary>The goals come with the season.</summary>
    public Task WhenKnown(DeepLinkParameters parameters) => _pass.LookForSeason();

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_pass.HasActiveChallenge);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        ShowPersonalGoals(GetGoalDefinitionFromGoalType(parameters.LxGoal));
        return Task.CompletedTask;
    }

    public void OnEvent(GoalsClaimedEvent eventData)
    {
        if (!eventData.HaveCome)
            _dialogs.SpawnStandardDialog("ClaimingErrorDialog");
    }

    protected override void InitializeDefaults()
    {
        _wasRemindedInGame = false;
        _goalsToWatchInGameboard.Clear();
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<GoalsClaimedEvent>(this);
        Events.Add(WatchGoals, _gameboard.ActiveGameId);
    }

    private bool IsGoldFirst() =>
        _goals.Optimization is { } optimization
        && optimization.IsOn("premium_goals_dynamic")
        && _pass.CurrentRewardsPassDooberChallenge?.TimeSinceStartSeconds
            < optimization.GetOrDefaultVariable("premium_goals_dynamic_hours", 0) * TimeUtils.HourInSeconds;

    /// <summary>The games of super score count as classic ones.</summary>
    private static GameType? GameTypeOfGoals(GameType? game) =>
        game switch
        {
            GameType.Classic or GameType.DailyChallenge or GameType.SoloSeries => game,
            GameType.VadevIdeve => GameType.Classic,
            _ => null,
        };
}

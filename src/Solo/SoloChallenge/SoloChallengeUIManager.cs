using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>Begins solo games, leads to their ladders, and lets opponents move while the player is elsewhere.</summary>
public sealed partial class SoloChallengeUIManager
    : InjectableBaseWithModel<SoloChallengeUIManagerModel>,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<WillNavigateEvent>
{
    /// <summary>For the answer when there was none just now.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>For a game that is just beginning by itself, and has all the time. What he asks for himself ends before.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(16.5);

    private readonly SoloChallengeManager _solo;
    private readonly GamesManager _games;
    private readonly UserManager _users;
    private readonly ChallengesManager _challenges;
    private readonly GameUIManager _gameUI;
    private readonly GameboardManager _gameboard;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly EnergyManager _energy;
    private readonly EconomyManager _economy;
    private readonly MysteryBoxManager _boxes;
    private readonly RewardsUIManager _rewards;
    private readonly ExvoManager _experiments;
    private readonly SettingsManager _settings;
    private readonly Func<ForceUpdateManager?> _updates;
    private readonly BotTurns _opponentsTurns;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private Task<GameModel?> _creation = Task.FromResult<GameModel?>(null);
    private readonly Observable<bool> _isCreationAwaited = new(false);
    private TaskCompletionSource _givingUp = new();

    public SoloChallengeUIManager(
        SoloChallengeManager solo,
        GamesManager games,
        UserManager users,
        ChallengesManager challenges,
        GameUIManager gameUI,
        GameboardManager gameboard,
        DialogManager dialogs,
        NavigationManager navigation,
        EnergyManager energy,
        EconomyManager economy,
        MysteryBoxManager boxes,
        RewardsUIManager rewards,
        ExvoManager experiments,
        SettingsManager settings,
        Func<ForceUpdateManager?> updates,
        BotTurns opponentsTurns,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_solo, _games, _users, _challenges) = (solo, games, users, challenges);
        (_gameUI, _gameboard, _dialogs, _navigation) = (gameUI, gameboard, dialogs, navigation);
        (_energy, _economy, _boxes) = (energy, economy, boxes);
        (_rewards, _experiments, _settings) = (rewards, experiments, settings);
        (_updates, _opponentsTurns, _isOnline) = (updates, opponentsTurns, isOnline);
        Init(
            solo,
            games,
            users,
            challenges,
            gameUI,
            gameboard,
            dialogs,
            navigation,
            energy,
            economy,
            boxes,
            rewards,
            experiments,
            settings
        );
    }

    /// <summary>The player is on his way to a game, perhaps to one that isn't there yet.</summary>
    public bool IsGoingToGame => _isCreationAwaited.Value || _gameUI.IsEnteringGame;

    /// <summary>Begins a game for a goal. Board, rules, opponent and price are the back end's.</summary>
    /// <param name="showGameboard">Whether the player has asked for it; else nothing is said when it fails.</param>
    /// <returns>None when there is none.</returns>
    public async Task<GameModel?> CreateGame(int goalIndex, SoloChallenge challenge, bool showGameboard)
    {
        if (!showGameboard)
            return await FindOrCreate(goalIndex, challenge, tellsOfFailure: false);
        if (LeavesWhenOver(challenge.ParentSequence))
            return null;
        using var creation = _isCreationAwaited.Begin();
        var givingUp = (_givingUp = new()).Task;
        var finding = FindOrCreate(goalIndex, challenge, tellsOfFailure: true);
        await Task.WhenAny(finding, givingUp, TaskUtil.Delay(LongestWait)).WrapWithLoadingPage(_dialogs);
        if (!finding.IsCompleted)
        {
            finding.DoNotAwait(Log<SoloChallengeUIManager>.Instance);
            if (!givingUp.IsCompleted)
                _dialogs.SpawnVerdictDialog(Verdict.Open);
            return null;
        }
        var game = await finding;
        if (game is not null)
            await _gameUI.EnterGame(game, "games_list", showChat: false);
        return game;
    }

    /// <summary>The player doesn't wait for his new game any more. It is in his list once it has begun.</summary>
    public void GiveUpCreation() => _givingUp.TrySetResult();

    public void OnEvent(GamesUpdatedEvent eventData)
    {
        CountHiddenGames();
        CheckAndAutoStartGameForSoloSequences();
    }

    public void OnEvent(WillNavigateEvent eventData) =>
        DidReturnFromGameboard =
            eventData.FromNavRoute?.Route.Root == NavigationRoot.Gameboard
            && eventData.ToNavRoute.RouteName == NavigationRoute.SoloChallengeLadder;

    protected override void InitializeDefaults()
    {
        (FromGLFtue, DidReturnFromGameboard, CurrentTabSelectedIndex) = (false, false, 0);
        _begun.Clear();
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<GamesUpdatedEvent>(this);
        Events.Add<WillNavigateEvent>(this);
        Events.Add<SoloChallengeSequencesUpdatedEvent>(this);
        Events.Add<SettingsUpdatedEvent>(this);
        _wasAutostartOn = _settings.SettingCurrentlyEnabled(SettingsListItem.SoloChallengeAutostart);
        _opponentsTurns.Begin();
    }

    protected override void DeInitializeBeforeModelReset() => _opponentsTurns.End();

    /// <summary>One after the other: what has just begun by itself may be what the player wants.</summary>
    private async Task<GameModel?> FindOrCreate(int goalIndex, SoloChallenge challenge, bool tellsOfFailure)
    {
        var hasJustFailed = false;
        while (!_creation.IsCompleted)
            hasJustFailed = await _creation is null;
        return await (_creation = Create(goalIndex, challenge, tellsOfFailure, hasJustFailed));
    }

    private async Task<GameModel?> Create(
        int goalIndex,
        SoloChallenge challenge,
        bool tellsOfFailure,
        bool hasJustFailed
    )
    {
        // What begins by itself is asked for again by itself.
        var wish =
            tellsOfFailure && _users.CurrentUser is { Flavor.SoloSeriesBotUserId: var opponent }
                ? new NewGame(opponent, GameType.SoloSeries, challenge.ChallengeModel.Id, goalIndex)
                : null;
        try
        {
            await CatchUp(challenge.ParentSequence);
            var running = _solo.GetActiveGameForSequence(challenge.ParentSequence);
            if (challenge.IsPlayedIn(running, goalIndex))
                return running;
            if (
                _users.CurrentUser is not { } player
                // What the player wants waits until he has a connection, as everywhere.
                || wish is null && !_isOnline.Value
                || running is not null
            )
                throw new InvalidOperationException("There can't be a new game now");
            var creation = _games.CreateGame(Describe(player.Flavor.SoloSeriesBotUserId, challenge, goalIndex), wish);
            // It comes by itself as soon as there is an answer.
            if (
                (hasJustFailed || !_isOnline.Value)
                && await Task.WhenAny(creation, TaskUtil.Delay(Patience)) != creation
            )
            {
                creation.DoNotAwait(Log<SoloChallengeUIManager>.Instance);
                throw new TimeoutException("There is no answer yet");
            }
            var game = await creation;
            NoteBeginning(challenge);
            return game;
        }
        catch (Exception e)
        {
            // Without an answer it may have begun, and have cost its tickets. It is refused if it began before the start.
            if (
                e is IOException or CreateGameException
                && _isOnline.Value
                && await FindBegun(goalIndex, challenge) is { } begun
            )
            {
                NoteBeginning(challenge);
                return begun;
            }
            var ladder = challenge.ChallengeModel.Id;
            Log<SoloChallengeUIManager>.Error(e, "createGame: Failed to create game {0}-{1}", ladder, goalIndex);
            SoloChallengeTaxonomy.TrackGameCreateError(
                ladder,
                goalIndex,
                e.Message,
                tellsOfFailure ? "manual" : "auto"
            );
            if (tellsOfFailure && !_givingUp.Task.IsCompleted && !LeavesWhenOver(challenge.ParentSequence))
                _dialogs.SpawnVerdictDialog(
                    wish is not null && _games.IsOnItsWay(wish) ? Verdict.Open : Verdict.Refused
                );
            return null;
        }
    }

    private CreateGameParams Describe(HqxId opponent, SoloChallenge challenge, int goalIndex) =>
        new()
        {
            CreateType = GameUtils.GetHqxCreateType(GameCreateType.SoloSeries, GameType.FastPlay),
            OpponentId = opponent,
            SwapCreator = true,
            Game = new(
                new()
                {
                    GameLang = new(_solo.IsLocalizedSCEnabled ? _games.StandardLanguage(null) : LocaleCode.EN),
                    ChallengeId = challenge.ChallengeModel.Id,
                    GoalIndex = goalIndex,
                }
            ),
        };

    private async Task<GameModel?> FindBegun(int goalIndex, SoloChallenge challenge)
    {
        await _games.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
        var newest = _solo.GetMostRecentGameForSequence(challenge.ParentSequence);
        return newest?.IsGameOver == false && challenge.IsPlayedIn(newest, goalIndex) ? newest : null;
    }

    /// <summary>What the game brings is news, also against the same opponent. A loss is counted with what it ended.</summary>
    private void NoteBeginning(SoloChallenge challenge)
    {
        MarkMasteryCompletionSeenForGoal(challenge, -1);
        var sequence = challenge.ParentSequence;
        if (!SoloChallengeManager.IsStreakRevampEnabledForSequence(sequence))
            return;
        var model = sequence.SequenceChallengeModel;
        model.StreakBeforeCurrentGame = SoloChallengeManager.GetCurrentStreakForSequence(sequence);
        model.StreakLevelBeforeCurrentGame = model.StreakRevampCurrentStreakLevel ?? 0;
        _challenges.SaveChallenges();
    }

    /// <summary>The last game may be over here, but not be counted yet.</summary>
    private Task<bool> CatchUp(SoloChallengeSequence sequence) =>
        _solo.GetMostRecentGameForSequence(sequence) is { IsGameOver: true, GameData.ChallengeId: { } ladder } last
        && !_solo.IsGameOverOnHqx(last)
            ? _challenges.FetchChallengeById(ChallengePollType.ChallengeUpdate, ladder, force: true)
            : Task.FromResult(true);
}

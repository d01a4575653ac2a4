using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>The small crossword of the day: what the back end says of it, and what the player has written.</summary>
public sealed partial class CrosswordsManager
    : InjectableBaseWithModel<CrosswordsManagerModel>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private readonly ICrosswordsService _service;
    private readonly UserManager _users;
    private readonly ExvoManager _experiments;
    private readonly ConfigManager _config;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Func<bool> _isOnScreen;
    private readonly Moments _moments;
    private readonly RepeatedRequest _fetching;
    private readonly PuzzleNotes _notes;
    private readonly Outbox _outbox;

    /// <summary>The player has chosen one. Whether there are crosswords in it comes with the experiments.</summary>
    private bool _isLanguageNew;

    /// <summary>Who asks meanwhile gets the same answer.</summary>
    private Task<bool> _definition = Task.FromResult(false);

    /// <summary>The crossword of whose end was told last, and whether it had ended.</summary>
    private (string Puzzle, bool HasEnded)? _told;

    public CrosswordsManager(
        ICrosswordsService service,
        UserManager users,
        ExvoManager experiments,
        ConfigManager config,
        NavigationManager navigation,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline,
        RemoteStorageManager remoteStorage,
        Outbox outbox
    )
    {
        _notes = new(remoteStorage, "crossword");
        (_service, _users, _experiments, _config, _isOnline) = (service, users, experiments, config, isOnline);
        _outbox = outbox;
        _isOnScreen = () => navigation.CurrentRoute.Value?.RouteName == NavigationRoute.Crosswords;
        _moments = Own(new Moments(scheduler));
        _moments.Changed += (_, _) => FollowTime();
        _fetching = Own(new RepeatedRequest(isOnline, AskForStatus));
        IsDayKnown = Own(new Knowledge(isOnline, () => IsCurrentPuzzleStatusFetched, _fetching));
        outbox.Follow<SolvedCrossword>(this, Take);
        outbox.WhenLate<SolvedCrossword>(this, (_, _) => _fetching.Begin());
        Init(users, experiments, config, navigation, remoteStorage, outbox);
    }

    public bool IsEnabled => Optimization.IsOn();

    /// <summary>Whether the back end has told of today's.</summary>
    public Knowledge IsDayKnown { get; }

    public bool ShouldShowGameEntryInterstitial => Optimization.IsOn("show_ads_entering");

    public bool ShouldShowGameCompletionInterstitial => Optimization.IsOn("show_ads_completing");

    public int SeeWrongPowerupCost => NumberOf("see_wrong_powerup_cost", 0);

    public int RevealWordPowerupCost => NumberOf("word_reveal_powerup_cost", 0);

    public int RevealLettersPowerupCost => NumberOf("letter_reveal_powerup_cost", 0);

    public int NumOfLettersToReveal => NumberOf("letter_reveal_count", 5);

    public CrosswordPrizes Prizes =>
        new(
            Optimization
                ?.GetJSONVariable<Dictionary<int, Dictionary<string, int>>>("rewards")
                ?.ToDictionary(static step => step.Key, static step => step.Value.Values.FirstOrDefault())
                ?? [],
            NumberOf("reward_level_repeat", 0)
        );

    public PuzzleId? CurrentPuzzleId => PuzzleToFetch ?? Model.CurrentGame?.Day;

    public CrosswordsBoardModel? BoardModel => Model.CurrentGame?.BoardModel;

    public bool IsCurrentPuzzleStatusFetched =>
        Model.CurrentGame is { PuzzleId: not "" } game
        && (PuzzleToFetch is { } day ? game.Day == day : IsToday(game.ExpiryTimestamp));

    public bool IsCurrentPuzzleDefinitionFetched => IsCurrentPuzzleStatusFetched && BoardModel is not null;

    public bool IsCurrentPuzzleComplete =>
        IsCurrentPuzzleStatusFetched && Model.CurrentGame!.TimeTakenToCompleteSeconds > 0;

    public bool IsCurrentPuzzleBegun => Model is { TimeSpent: > 0 } or { FilledCells.Count: > 0 };

    public bool IsActiveAndReady => IsEnabled && IsCurrentPuzzleStatusFetched;

    /// <summary>Also those that the back end hasn't counted yet.</summary>
    public int PuzzlesCompleted => Model.Progress + _outbox.GetOpen<SolvedCrossword>().Count();

    public long TimeUntilRolloverSeconds =>
        Model.DebugRolloverModeEnabled
            ? DebugSecondsLeft
            : Math.Max(0, (Model.CurrentGame?.ExpiryTimestamp ?? 0) - TimeUtils.ServerUnix());

    public bool IsEndingSoon =>
        TimeUntilRolloverSeconds < _config.CurrentConfiguration.CrosswordsPuzzleExpireSoonSeconds;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Crosswords);

    /// <summary>What ends after tomorrow comes from a clock that has been put right since.</summary>
    private static bool IsToday(long end) =>
        end - TimeUtils.ServerUnix() is > 0 and < TimeUtils.DayInSeconds + TimeUtils.HourInSeconds;

    public Task<bool> FetchCurrentPuzzleStatusAsync() => _fetching.BeginOrJoin();

    public Task<bool> FetchCurrentPuzzleDefinitionAsync() =>
        _definition.IsCompleted ? _definition = AskForDefinition() : _definition;

    /// <summary>Says that the player has solved it.</summary>
    /// <returns>None without a connection, when it is said later.</returns>
    public async Task<ServiceClientResult<ProtoUserPuzzleCompleteResponse>?> SubmitPuzzleCompletionAsync(int seconds)
    {
        var submission = Submit(new(Model.CurrentGame!.PuzzleId, Math.Max(1, seconds)));
        // Nobody waits for a connection that isn't there.
        return _isOnline.Value ? await submission : null;
    }

    public CrosswordsWord? GetWordAt(int row, int col, Orientation orientation) =>
        BoardModel?.GetWordAt(row, col, orientation);

    public FilledCell? GetFilledCell(int row, int col) =>
        Model.FilledCells.Find(cell => cell.Identifier == new Coord(col, row));

    public bool IsRight(Coord cell) =>
        GetFilledCell(cell.Y, cell.X)?.Letter == $"{BoardModel!.LetterAt(cell.Y, cell.X)}";

    public void FillCell(int row, int col, CellLetterState state, string letter)
    {
        Model.FilledCells.RemoveAll(cell => cell.Identifier == new Coord(col, row));
        var cell = new FilledCell(letter, state, new(col, row));
        Model.FilledCells.Add(cell);
        SaveNow().DoNotAwait(Log<CrosswordsManager>.Instance);
        Note(cell.Identifier, cell);
        GameEventBus.Instance.Dispatch(new CrosswordsCellFilled(row, col, state, letter));
    }

    public void RemoveFilledCell(int row, int col)
    {
        if (Model.FilledCells.RemoveAll(cell => cell.Identifier == new Coord(col, row)) == 0)
            return;
        Save();
        _notes.Erase<FilledCell>(Model.CurrentGame!.PuzzleId, new Coord(col, row));
        GameEventBus.Instance.Dispatch(new CrosswordsCellFilled(row, col, CellLetterState.Unfilled, ""));
    }

    public void SaveTime(long seconds)
    {
        var isFirst = Model.TimeSpent == 0;
        Change(model => model.TimeSpent = seconds);
        Note("", new SpentTime(seconds));
        if (isFirst)
            GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
    }

    public void Change(Action<CrosswordsManagerModel> change)
    {
        change(Model);
        Save();
    }

    public void OnEvent(DidNavigateEvent eventData)
    {
        if (eventData.ToRoute.RouteName is NavigationRoute.Games or NavigationRoute.Events)
            FetchStatusDataIfNecessary();
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.Crosswords.Name))
            _isLanguageNew = false;
        FetchStatusDataIfNecessary();
    }

    protected override async Task DoLogin()
    {
        _told = null;
        await Task.WhenAll(_experiments.WhenNetworkDataAvailable, _users.WhenCurrentUser);
        SessionEvents.Add<WarmLaunchedEvent>(FetchStatusDataIfNecessary);
        SessionEvents.Add<DidNavigateEvent>(this);
        // Somebody may have set the clock to another day.
        SessionEvents.Add(FetchStatusDataIfNecessary, _moments);
        SessionEvents.Add<ExvoExperimentsFetchedEvent>(this);
        SessionEvents.Add<FirstLanguageChosenEvent>(() =>
        {
            _isLanguageNew = true;
            IsDayKnown.Outdate();
        });
        if (!IsEnabled)
        {
            IsDayKnown.Value = true;
            return;
        }
        SessionEvents.Add(new FetchedAfterOtherDevice(HubletChangedElsewhereResponse.Puzzles, _fetching));
        FollowTime();
        if (Model.Unsent is { } old)
        {
            Change(static model => model.Unsent = null);
            await Submit(old);
        }
        _fetching.Begin().DoNotAwait(Log<CrosswordsManager>.Instance);
        if (Model.HelpLeft.Count == 0)
            return;
        await _notes.WhenKnown;
        Model.HelpLeft.ForEach(LeaveHelp);
        Model.HelpLeft.Clear();
        await SaveNow();
    }

    protected override void DoLogout() => (_isLanguageNew, IsDayKnown.Value) = (false, false);

    private void FetchStatusDataIfNecessary()
    {
        if (_isLanguageNew)
            return;
        if (!IsEnabled || IsCurrentPuzzleStatusFetched)
            IsDayKnown.Value = true;
        if (!IsEnabled)
            return;
        var isFresh = !TimeUtils.IsLongAgo(
            Model.LastPuzzleStatusFetchTimeStampInSeconds,
            _config.CurrentConfiguration.FetchCrosswordsPuzzleStatusFreshnessIntervalInSec,
            TimeUtils.ServerUnix()
        );
        if (!(IsCurrentPuzzleStatusFetched && (isFresh || IsCurrentPuzzleComplete)))
            _fetching.Begin().DoNotAwait(Log<CrosswordsManager>.Instance);
    }

    private async Task<bool> AskForStatus()
    {
        await _users.WhenCurrentUser;
        var answer = await _service.GetPuzzleStatus(PuzzleToFetch);
        if (answer is not { IsSuccessful: true, ResponseValue: { } status })
        {
            var day = PuzzleToFetch?.ToString() ?? "today";
            CrosswordsTaxonomy.TrackGameStartEvent(PuzzleToFetch, $"Failed to fetch puzzle status for {day}'s puzzle");
            Log<CrosswordsManager>.Error("The crossword's state didn't come: {0}", answer.ErrorInfo);
            return false;
        }
        // The one on the screen stays until the player has left it.
        if (_isOnScreen() && status.PuzzleId != Model.CurrentGame?.PuzzleId)
            return true;
        Take(status);
        IsDayKnown.Value = !_isLanguageNew;
        return true;
    }

    private async Task<bool> AskForDefinition()
    {
        await _users.WhenCurrentUser;
        if (!IsCurrentPuzzleStatusFetched)
            return false;
        var asked = Model.CurrentGame!;
        var answer = await _service.FetchPuzzleDefinition(asked.Day);
        if (Model.CurrentGame != asked || CrosswordsBoardModel.From(answer.ResponseValue?.Puzzle) is not { } board)
        {
            Log<CrosswordsManager>.Error("The crossword {0} didn't come: {1}", asked.PuzzleId, answer.ErrorInfo);
            return false;
        }
        asked.BoardModel = board;
        Save();
        return true;
    }

    private void Take(ProtoUserPuzzleStatusResponse status)
    {
        var isNew = Model.CurrentGame?.PuzzleId != status.PuzzleId;
        // The status was asked for before the player solved the crossword.
        if (!isNew && status.SpentTime == 0 && Model.CurrentGame!.TimeTakenToCompleteSeconds > 0)
            return;
        if (isNew)
        {
            Model.FilledCells = [];
            Model.TimeSpent = 0;
            Model.HasPurchasedSeeWrongPowerup = Model.IsSeeWrongPowerupEnabled = false;
            Model.HasSeenSeeWrongPowerupTooltip = Model.HasSeenPreviewDialog = false;
            Model.CurrentGame = new() { PuzzleId = status.PuzzleId };
            _notes.EraseOthers(status.PuzzleId);
            CrosswordsTaxonomy.TrackGameStartEvent(Model.CurrentGame.Day, null);
        }
        (Model.CurrentGame!.TimeTakenToCompleteSeconds, Model.CurrentGame.ExpiryTimestamp) = (
            status.SpentTime,
            status.EndsAt
        );
        Model.Progress = status.Progress;
        Model.LastPuzzleStatusFetchTimeStampInSeconds = TimeUtils.ServerUnix();
        Save();
        TakeNotes();
        FollowTime();
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
    }

    /// <summary>Tells once that the crossword ends soon, and that it has ended.</summary>
    private void FollowTime()
    {
        if (Model.CurrentGame is not { PuzzleId: not "" and var puzzle, ExpiryTimestamp: var end })
            return;
        if (Model.DebugRolloverModeEnabled)
            end = IsCurrentPuzzleStatusFetched ? TimeUtils.ServerUnix() + DebugSecondsLeft : 0;
        if (_moments.HasCome(end))
        {
            if (_told == (puzzle, true))
                return;
            _told = (puzzle, true);
            IsDayKnown.Value = false;
            GameEventBus.Instance.Dispatch(CrosswordsPuzzleExpired.Instance);
            GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
            FetchStatusDataIfNecessary();
        }
        else if (
            _moments.HasCome(end - _config.CurrentConfiguration.CrosswordsPuzzleExpireSoonSeconds)
            && _told?.Puzzle != puzzle
        )
        {
            _told = (puzzle, false);
            GameEventBus.Instance.Dispatch(CrosswordsPuzzleEndingSoon.Instance);
        }
    }

    private async Task<ServiceClientResult<ProtoUserPuzzleCompleteResponse>> Submit(SolvedCrossword solved)
    {
        var answer = await _service.CompletePuzzle(solved);
        if (answer.ResponseValue is { } done)
        {
            Change(model => model.Progress = done.Progress);
            GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
        }
        return answer;
    }

    private void Take(SolvedCrossword solved, Verdict verdict)
    {
        if (verdict != Verdict.Taken)
            return;
        CrosswordsTaxonomy.TrackPuzzleCompleted();
        if (Model.CurrentGame is { } game && game.PuzzleId == solved.PuzzleId)
            game.TimeTakenToCompleteSeconds = solved.Seconds;
        Save();
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
    }

    private int NumberOf(string variable, int otherwise) =>
        Optimization?.GetOrDefaultVariable(variable, otherwise) ?? otherwise;
}

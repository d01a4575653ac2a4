using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>The word search of the day: its letters, and what the player has found in them.</summary>
public sealed partial class WordSearchManager
    : InjectableBaseWithModel<WordSearchManagerModel>,
        IExvoCustomAttributesProvider,
        IEventSubscriber<ConfigUpdatedEvent>
{
    private readonly IWordSearchService _service;
    private readonly UserManager _users;
    private readonly Func<InstallTrackerManager?> _installs;
    private readonly FtueFlagManager _flags;
    private readonly EconomyManager _economy;
    private readonly ConfigManager _config;
    private readonly Random _random;
    private readonly Outbox _outbox;
    private readonly Func<RewardsUIManager> _rewards;
    private readonly Moments _moments;
    private readonly RepeatedRequest _fetching;
    private readonly PuzzleNotes _notes;

    /// <summary>The solved one and its answer, which is taken over once that was celebrated.</summary>
    private (WordSearchBoardModel Board, Task<Answer> Answer)? _counting;

    /// <summary>The end of the day after which the next one was asked for.</summary>
    private long _endedAt;

    public WordSearchManager(
        IWordSearchService service,
        UserManager users,
        Func<InstallTrackerManager?> installs,
        FtueFlagManager flags,
        EconomyManager economy,
        ConfigManager config,
        ExvoManager experiments,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline,
        Random random,
        RemoteStorageManager remoteStorage,
        Outbox outbox,
        Func<RewardsUIManager> rewards
    )
    {
        _notes = new(remoteStorage, "word search");
        (_service, _users, _installs) = (service, users, installs);
        (_flags, _economy, _config) = (flags, economy, config);
        (_random, _outbox, _rewards) = (random, outbox, rewards);
        outbox.Follow<WordSearchHintUse>(this, Take);
        outbox.Follow<SolvedWordSearch>(this, Take);
        _moments = Own(new Moments(scheduler));
        _moments.Changed += (_, _) => FollowTime();
        _fetching = Own(new RepeatedRequest(isOnline, AskForPuzzle));
        IsDayKnown = Own(new Knowledge(isOnline, () => IsWordSearchVisible && !IsNextDue, _fetching));
        outbox.WhenLate<SolvedWordSearch>(this, (_, _) => _fetching.Begin());
        experiments.AddAttributeProvider(this);
        Init(users, flags, economy, config, remoteStorage, outbox);
    }

    /// <summary>Whether the back end has told which one there is.</summary>
    public Knowledge IsDayKnown { get; }

    public WordSearchBoardModel? BoardModel => Model.Board;

    /// <summary>The solved one isn't among those that count yet.</summary>
    public bool IsCounting =>
        _counting is not null || BoardModel is { } board && _outbox.IsOpen(new SolvedWordSearch(board.Id));

    /// <summary>There is one today, or there will be one tomorrow.</summary>
    public bool IsWordSearchVisible =>
        Model.NextCategory != "" || BoardModel is not null && !Model.IsAllPuzzlesComplete;

    public bool IsPuzzleReadyToPlay =>
        BoardModel is { IsSolved: false }
        && (Model.IsOnCurrentUserVariant ? TimeToRolloverSeconds > 0 : TimeToNextPuzzleSeconds == 0);

    /// <summary>The last one was of a day that had passed, and didn't count.</summary>
    public bool IsPuzzleOos { get; private set; }

    public long TimeToRolloverSeconds => Math.Max(0, Model.RolloverTimestamp - TimeUtils.ServerUnix());

    public long TimeToNextPuzzleSeconds => Math.Max(0, NextComesAt - TimeUtils.ServerUnix());

    /// <summary>It is time for another one, which the back end has to tell.</summary>
    private bool IsNextDue => !IsPuzzleReadyToPlay && TimeToNextPuzzleSeconds == 0;

    private long NextComesAt => Model.IsOnCurrentUserVariant ? Model.RolloverTimestamp : Model.LockedUntilTimestamp;

    /// <summary>
    /// How many of this step to a prize are solved, also the one that the back end hasn't counted yet, and how many it takes;
    /// 0 when there are no prizes.
    /// </summary>
    public (int Done, int Target) RewardProgress
    {
        get
        {
            var steps = Model.RewardThreshold;
            // Behind the last prize the count begins anew.
            var solved = steps.Count > 0 && Model.NumPuzzlesComplete >= steps[^1] ? 0 : Model.NumPuzzlesComplete;
            var before = steps.LastOrDefault(step => step <= solved);
            var done = solved - before + (IsCounting ? 1 : 0);
            return (done, (steps.Find(step => step > solved) is > 0 and var next ? next : before) - before);
        }
    }

    public IReadOnlyDictionary<string, string> ProvideAttributes() =>
        IsWordSearchVisible ? new Dictionary<string, string> { ["request.custom.has_word_search"] = "True" } : [];

    /// <returns>Whether it came.</returns>
    public Task<bool> FetchWordSearchPuzzle() => _fetching.BeginOrJoin();

    /// <param name="selected">Read in either direction.</param>
    /// <returns>None for what isn't a word of the list, or was found before.</returns>
    public HighlightedWordModel? GetFoundWordFromSelectedWord(HighlightedWordModel selected) =>
        BoardModel?.WordsLeftToFind.FirstOrDefault(word =>
            word.Word == selected.Word || word.Word == string.Concat(selected.Word.Reverse())
        )
            is { } found
            ? selected with
            {
                Word = found.Word,
            }
            : null;

    public void SaveFoundWord(HighlightedWordModel found)
    {
        if (BoardModel is not { } board)
            return;
        board.WordsFound.Add(found);
        board.HintData.RemoveAll(hint => hint.Word == found.Word);
        _notes.Write(board.Id, found.Word, found);
        // The game may end while the last word is still celebrated.
        if (board.IsSolved)
            _counting = (board, Count(board));
        SaveNow().DoNotAwait(Log<WordSearchManager>.Instance);
        GameEventBus.Instance.Dispatch(WordSearchChangedEvent.Instance);
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
    }

    public void AddToPuzzleTimer(long seconds)
    {
        if (BoardModel is not { } board || seconds <= 0)
            return;
        board.TimeSpentOnPuzzle += seconds;
        _notes.Write(board.Id, "", new SpentTime(board.TimeSpentOnPuzzle));
        Save();
    }

    /// <summary>The solved one was celebrated, and the next one may come.</summary>
    /// <returns>What it has brought, if that is known, and hasn't been told to somebody else.</returns>
    public async Task<MultipleRewardsData?> CompleteWordSearchPuzzle()
    {
        if (_counting is not var (board, counting))
            return null;
        _counting = null;
        var answer = await counting;
        IsPuzzleOos = answer.Verdict == Verdict.Refused;
        // Another day may have begun meanwhile.
        if (answer.State is { } state && board == BoardModel)
        {
            _fetching.Outdate();
            Take(state);
        }
        return answer.Prize;
    }

    public void MarkFtueInfoDialogSeen() => Save(static model => model.HasSeenFtueInfoDialog = true);

    /// <returns>True once, when the card is there for who has left a puzzle open.</returns>
    public bool TakeFirstSightOfCard()
    {
        if (Model.HasSeenFtueTooltip)
            return false;
        Model.HasSeenFtueTooltip = true;
        Save();
        return true;
    }

    /// <summary>Others may have taken the place of those that this device knows.</summary>
    public void OnEvent(ConfigUpdatedEvent eventData)
    {
        if (Model.WordSearchVersion < _config.CurrentConfiguration.WordSearchVersion)
            _fetching.Begin().DoNotAwait(Log<WordSearchManager>.Instance);
    }

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        SessionEvents.Add<WarmLaunchedEvent>(FollowTime);
        SessionEvents.Add(new FetchedAfterOtherDevice(HubletChangedElsewhereResponse.Puzzles, _fetching));
        SessionEvents.Add<ConfigUpdatedEvent>(this);
        SessionEvents.Add<FirstLanguageChosenEvent>(chosen =>
        {
            IsDayKnown.Outdate();
            _fetching.Change(() => chosen.Telling).DoNotAwait(Log<WordSearchManager>.Instance);
        });
        SessionEvents.Add<UserLocaleChangedEvent>(() => _fetching.Begin().DoNotAwait(Log<WordSearchManager>.Instance));
        if (Model.UnsentPuzzleId is { } solved)
        {
            Model.UnsentPuzzleId = null;
            Save();
            await _service.CompleteWordSearchPuzzle(new(solved));
        }
        _fetching.Begin().DoNotAwait(Log<WordSearchManager>.Instance);
        if (Model.HintKey is { } old)
        {
            Model.HintKey = null;
            Save();
            _service.UseWordSearchHint(HintProduct, key: old).DoNotAwait(Log<WordSearchManager>.Instance);
        }
        if (Model.HintsLeft > 0)
        {
            await _notes.WhenKnown;
            for (; Model.HintsLeft > 0; Model.HintsLeft--)
                _notes.LeaveHelp(HintProduct);
            await SaveNow();
        }
        await _flags.FlagDataReady.WhenValueIsTrueAsync();
        // The flag brings the first hint.
        if (_flags.GetFlagState(FtueFlagType.WordSearchHint) == FtueFlagState.Unassigned)
            _flags.SetFtueFlagData(FtueFlagType.WordSearchHint, FtueFlagState.Granted);
    }

    protected override void DoLogout() =>
        (_counting, _endedAt, IsPuzzleOos, IsDayKnown.Value) = (null, 0, false, false);

    /// <summary>The game may end before the player sees what it has brought.</summary>
    private async Task<Answer> Count(WordSearchBoardModel board)
    {
        var answer = await _service.CompleteWordSearchPuzzle(new(board.Id));
        var prize = answer.ResponseValue is { } told ? PrizeOf(told) : null;
        _rewards().KeepUnseen(prize?.PackageProducts ?? []);
        return new(answer.Verdict, answer.ResponseValue?.Data, prize);
    }

    private void Take(SolvedWordSearch solved, Verdict verdict)
    {
        if (verdict == Verdict.Taken)
            _installs()?.WordSearchGameCompleted();
    }

    private async Task<Action?> AskForPuzzle()
    {
        await _users.WhenCurrentUser;
        var answer = await _service.FetchWordSearchPuzzle();
        var state = answer.ResponseValue?.Data;
        if (state is null)
            WordSearchTaxonomy.TrackPuzzleLoad(BoardModel, answer.Response?.Status);
        if (!answer.IsSuccessful)
            return null;
        return () =>
        {
            if (state is not null)
                Take(state);
            IsDayKnown.Value = true;
        };
    }

    private void Take(ProtoWordSearchUserData state)
    {
        Model.WordSearchVersion = _config.CurrentConfiguration.WordSearchVersion;
        Model.NumPuzzlesComplete = (int)state.Progress;
        Model.IsAllPuzzlesComplete = state.CompletedAllNewPlayerPuzzles;
        Model.RewardThreshold = [.. state.RewardThresholds.Select(static step => (int)step)];
        Model.RolloverTimestamp = state.RolloverTimestamp?.Seconds ?? 0;
        Model.LockedUntilTimestamp = state.LockedUntilTimestamp?.Seconds ?? 0;
        Model.IsOnCurrentUserVariant = state.IsOnCurrentUserVariant;
        Model.NextCategory = state.PuzzleData?.Category ?? "";
        if (
            state.PuzzleData is
            { Id: var id, WordsToFind: { Count: > 0 } words, GameBoard.Rows: { Count: > 0 } letters }
        )
        {
            var isSameDay = Model.Board?.Id == id;
            // Each language has its own words for the day.
            if (!isSameDay || !words.SequenceEqual(Model.Board!.WordsToFind))
            {
                Model.Board = new()
                {
                    Id = id,
                    CategoryName = Model.NextCategory,
                    ColorThemeKey = state.PuzzleData.Theme?.ColorThemeKey ?? "",
                    ImageThemeKey = state.PuzzleData.Theme?.ImageThemeKey ?? "",
                    WordsToFind = [.. words],
                    Rows = [.. letters.Select(static row => string.Concat(row.Columns))],
                };
                if (!isSameDay)
                    WordSearchTaxonomy.TrackPuzzleLoad(Model.Board, status: 200);
                _notes.EraseOthers(isSameDay ? "" : id);
                TakeNotes();
            }
        }
        // The solved one stays to be looked at until its day is over.
        else if (Model.Board is { IsSolved: false })
            Model.Board = null;
        Save();
        FollowTime();
        GameEventBus.Instance.Dispatch(WordSearchChangedEvent.Instance);
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
    }

    /// <summary>Asks for the next one as soon as its day begins.</summary>
    private void FollowTime()
    {
        if (NextComesAt == _endedAt || !_moments.HasCome(NextComesAt))
            return;
        _endedAt = NextComesAt;
        IsDayKnown.Value = false;
        _fetching.Begin().DoNotAwait(Log<WordSearchManager>.Instance);
    }

    internal static MultipleRewardsData? PrizeOf(ProtoWordSearchDataResponse answer) =>
        answer.Data?.RewardsGranted is { } prize
            ? new()
            {
                PackageProducts = [.. prize.PackageProducts.Select(Read)],
                CoinProducts = [.. prize.CoinProducts.Select(Read)],
                PackageThumbnail = prize.PackageThumbnail is "" ? null : prize.PackageThumbnail,
            }
            : null;

    private static PackageProductResponse Read(ProtoWordSearchPackageProductResponse line) =>
        new()
        {
            ProductIdentifier = line.ProductIdentifier,
            ProductType = new(line.ProductType.StringEnumOrDefault<CoinProductType>(), line.ProductType),
            ProductName = line.ProductName,
            Quantity = (int)line.Quantity,
        };

    /// <param name="State">None without an answer.</param>
    private sealed record Answer(Verdict Verdict, ProtoWordSearchUserData? State, MultipleRewardsData? Prize);
}

/*
 * Keeps the event's wheels and the moves played on them, judges words, gives hints and reports
 * progress. How a wheel stands is not stored but replayed from its board and moves, so whatever
 * counts has to be kept as a move. Words and hints both end in CommitChange, which saves, tells
 * listeners and sends. News of the event and answers to paid hints come in through the two Take
 * methods, while FollowTime waits for locked or further wheels. PrepareWords has to succeed before
 * Play, as IsWord refuses all texts without a word list.
 */
using System.Globalization;
using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Words;
using Lexaloo.Simulation.WordWheel;
using Lexaloo.Store;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Events;

/// <summary>The word wheels of the week. What is played shows at once, and is sent until the back end knows it.</summary>
public sealed partial class WordWheelManager
    : InjectableBaseWithModel<WordWheelManagerModel>,
        IEventCarouselFeature,
        IFeatureCarouselFeature,
        IGamesListFeature,
        IEventSubscriber<SceneSettledLateEvent>
{
    /// <summary>
    /// Hints left over are noted, counted and taken under this key, so all three have to use the
    /// same one.
    /// </summary>
    private const string Letter = "letter";

    private readonly ICasualGameService _service;
    private readonly ChallengesManager _challenges;
    private readonly EconomyManager _economy;
    private readonly IDictionaryContent _dictionaries;
    private readonly RemoteStorageFacade<RemoteStorageModel.CasualGameEvent> _remote;
    private readonly PuzzleNotes _notes;
    private readonly Random _random;
    private readonly Moments _moments;
    private readonly Outbox _outbox;
    private readonly RepeatedRequest _askingForMore;

    /// <summary>Those of the language that was played last.</summary>
    private LocDictionary? _words;

    public WordWheelManager(
        ICasualGameService service,
        ChallengesManager challenges,
        EconomyManager economy,
        IDictionaryContent dictionaries,
        IExvoManager experiments,
        RemoteStorageManager remoteStorage,
        Random random,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        (_service, _challenges, _economy) = (service, challenges, economy);
        (_dictionaries, _random) = (dictionaries, random);
        _remote = remoteStorage.Facade<RemoteStorageModel.CasualGameEvent>();
        _notes = new(remoteStorage, "word wheel");
        _moments = Own(new Moments(scheduler));
        _moments.Changed += (_, _) => FollowTime();
        _outbox = outbox;
        // A paid hint is shown from here and not from Hint, so that it also arrives when its game
        // was closed before the answer.
        outbox.Follow<WheelHint>(this, Take);
        outbox.Follow<WheelProgress>(this, (_, _) => FollowTime());
        // Wheels may have been paid for.
        outbox.WhenLate<CoinPurchase>(this, (_, _) => ShouldShowEventCard ? FetchWheels() : Task.CompletedTask);
        _askingForMore = Own(new RepeatedRequest(isOnline, AskForMore));
        Settings = new(experiments);
        Init(challenges, economy, remoteStorage, outbox);
    }

    public WordWheelEventOptimizationModel Settings { get; }

    public EventCarouselSection EventSection => EventCarouselSection.CasualGameEvents;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.CasualGameEvents;

    /// <summary>
    /// Wheels that are for sale give a card too, but Items needs one that can be played now.
    /// </summary>
    public int CardCount => ShouldShowEventCard && Status != WordWheelEventStatus.Locked ? 1 : 0;

    public GamesListSectionType SectionType => GamesListSectionType.CasualGameEvent;

    public IReadOnlyList<object> Items => ShouldShowEventCard && FirstPlayable is not null ? [this] : [];

    public bool ShouldShowEventCard => Settings.IsEnabled && Event is not null && Puzzles.Count > 0;

    public long EventStartedAt => Event?.StartedAtTimestamp ?? 0;

    public long EventEndsAt => Event?.EndedAtTimestamp ?? 0;

    public ChallengeType? EventChallengeType => ChallengeType.CasualGameEvent;

    /// <summary>Whether there are wheels is known only then.</summary>
    public Task WhenEventsKnown => _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync();

    public IReadOnlyList<WordWheelPuzzleData> Puzzles => Model.GameData?.Puzzles ?? [];

    /// <summary>
    /// Each read replays all wheels that have moves, so read it once where it is needed repeatedly.
    /// </summary>
    public int NumComplete => Puzzles.Count(IsComplete);

    /// <summary>None when all that are open are complete.</summary>
    public WordWheelPuzzleData? FirstPlayable => Puzzles.FirstOrDefault(IsPlayable);

    /// <inheritdoc cref="FirstPlayable"/>
    public WordWheelPuzzleData? LastPlayable => Puzzles.LastOrDefault(IsPlayable);

    /// <summary>The first hint of each event is a gift, and what was paid for too late is still there.</summary>
    public bool IsHintFree => HintsLeft > 0 || !HasSeen(WordWheelFlags.UsedHint);

    /// <summary>Paid for, but their wheel was full or gone before they came.</summary>
    public int HintsLeft => _notes.CountHelpLeft(Letter);

    /// <summary>One is on its way, and needs no more coins.</summary>
    public bool IsHintOpen(int puzzle) => _outbox.IsOpen(HintFor(puzzle));

    /// <summary>The player doesn't know that this event runs.</summary>
    public bool IsNew => Event is { IsNew: true };

    /// <summary>In this event.</summary>
    public bool HasSeen(WordWheelFlags flag) => Model.GameData?.Flags.HasFlag(flag) == true;

    /// <summary>
    /// May already be another event than the one in Model, until Take has run. Compare its Id with
    /// Model.ChallengeId before relying on the kept data.
    /// </summary>
    private ChallengeModel? Event => _challenges.GetEarliestActiveChallenge(ChallengeType.CasualGameEvent);

    public void MarkSeen()
    {
        if (Event is not { IsNew: true } running)
            return;
        running.MarkSeen();
        _challenges.SaveChallenges();
    }

    public void MarkUnseen()
    {
        Event?.MarkUnseen();
        _challenges.SaveChallenges();
    }

    /// <returns>True once in each event.</returns>
    public bool TakeFirstSight(WordWheelFlags flag)
    {
        // Without data the answer is false but no flag is spent, so the first sight is still to
        // come.
        if (Model.GameData is not { } data || data.Flags.HasFlag(flag))
            return false;
        data.Flags |= flag;
        Save();
        return true;
    }

    /// <returns>Whether the words of the puzzle's language are there.</returns>
    public async Task<bool> PrepareWords(WordWheelPuzzleData puzzle) =>
        (
            _words = await LocDictionaryCache.Prefetch(
                puzzle.Locale.StringEnumOrDefault<LocaleCode>(),
                LocDictionary.FullWordList,
                _dictionaries
            )
        )
            is not null;

    /// <summary>The puzzle as it was left.</summary>
    public WordWheelState StateOf(WordWheelPuzzleData puzzle) => StateOf(puzzle, IsWord);

    /// <summary>A word beyond the grid shows a letter.</summary>
    public WheelMoveStatus Play(WordWheelPuzzleData puzzle, string word)
    {
        var state = StateOf(puzzle);
        var status = state.Play(word);
        if (status != WheelMoveStatus.Short)
            WordWheelUITaxonomy.TrackMovePlayed(puzzle, status, state.BonusWords.Contains(word));
        // Words that don't count are not kept. IsComplete relies on this when it replays the moves
        // without a word list.
        if (status is not (WheelMoveStatus.OnBoard or WheelMoveStatus.Bonus))
            return status;
        // Moves are replayed in the order in which they are kept, so the word goes in before the
        // letter it has earned.
        Keep(puzzle, word);
        if (status == WheelMoveStatus.Bonus)
            Reveal(puzzle, state);
        CommitChange(puzzle);
        return status;
    }

    public Price HintPrice => new(Settings.WordWheelHintCost, "word_wheel");

    /// <summary>Shows a letter. The first one is a gift, and what is paid for comes even if the game ends before the answer.</summary>
    /// <param name="number">Of the wheel. News of the event make its data anew.</param>
    public async Task<Verdict> Hint(int number)
    {
        if (Find(number) is not { } puzzle || StateOf(puzzle) is not { IsComplete: false } state)
            return Verdict.Taken;
        // Nothing is revealed on this path. The letter comes when the outbox hands the verdict to
        // Take.
        if (!IsHintFree)
            return await _economy.Pay(
                HintPrice with
                {
                    MayBePaid = IsHintOpen(number),
                },
                () => _service.UsePowerup(HintFor(number)),
                static paid => paid.CoinBalance
            );
        // A hint left over goes before the gift. With one left and the gift unused, the first hint
        // takes the one left, the second sets UsedHint, and the third costs coins. GameData is
        // there, since Find got the puzzle from it.
        if (!_notes.TakeHelpLeft(Letter))
            Model.GameData!.Flags |= WordWheelFlags.UsedHint;
        Reveal(puzzle, state);
        WordWheelUITaxonomy.TrackHintGranted(puzzle, cost: 0);
        CommitChange(puzzle);
        return Verdict.Taken;
    }

    protected override async Task DoLogin()
    {
        SessionEvents.Add<ChallengesUpdatedEvent>(TakeNews);
        SessionEvents.Add<SceneSettledLateEvent>(this);
        // Comes before Take, which may put another event's id and data in the model; the unsent
        // moves would then no longer be there to send.
        if (Model.HasUnsentMoves)
        {
            Model.HasUnsentMoves = false;
            SendProgress();
        }
        Take();
        if (Model.PendingHint is { } old)
        {
            // Cleared and saved before the request, so that the next login doesn't hand it over
            // again. The old key goes along to mark it as the same purchase.
            Model.PendingHint = null;
            Save();
            _service.UsePowerup(new(Model.ChallengeId, old.Puzzle), old.Key).DoNotAwait(Log<WordWheelManager>.Instance);
        }
        if (Model.HintsLeft == 0)
            return;
        await _notes.WhenKnown;
        // Turns each counted hint into a note: a count of 2 leaves two and ends at 0. Saving the 0
        // afterwards keeps them from being added again at the next login.
        for (; Model.HintsLeft > 0; Model.HintsLeft--)
            _notes.LeaveHelp(Letter);
        await SaveNow();
    }

    /// <summary>
    /// A lock that is missing or can't be read gives 0, which lies in the past, so such a wheel is
    /// open.
    /// </summary>
    private static long LockOf(WordWheelPuzzleData puzzle) =>
        long.TryParse(puzzle.LockUntil, CultureInfo.InvariantCulture, out var time) ? time : 0;

    /// <summary>
    /// At the very second of the lock the wheel is already open.
    /// </summary>
    private static bool IsLocked(WordWheelPuzzleData puzzle) => LockOf(puzzle) > TimeUtils.ServerUnix();

    private static bool IsPlayable(WordWheelPuzzleData puzzle) => !IsLocked(puzzle) && !IsComplete(puzzle);

    // Only words that counted were kept. Most wheels are asked about often before they have any.
    private static bool IsComplete(WordWheelPuzzleData puzzle) =>
        puzzle.Moves is { Count: > 0 } && StateOf(puzzle, static _ => true).IsComplete;

    /// <summary>
    /// Makes a new state at each call. Playing on it doesn't change the puzzle until the move is
    /// kept, and isWord decides how strictly the words are judged again.
    /// </summary>
    private static WordWheelState StateOf(WordWheelPuzzleData puzzle, Func<string, bool> isWord)
    {
        var state = new WordWheelState(
            [
                .. puzzle.Board!.WordObjs.Select(static one => new WheelPlacement(
                    (string)one[0]!,
                    (int)one[1],
                    (int)one[2],
                    (int)one[3] == 1
                )),
            ],
            isWord
        );
        state.Replay(puzzle.Moves, static () => true);
        return state;
    }

    /// <summary>Most news are of other challenges.</summary>
    private void TakeNews(ChallengesUpdatedEvent news)
    {
        // An event other than the kept one is taken even if the news doesn't name it.
        if (Event is { } running && (running.Id != Model.ChallengeId || news.ChallengesIds.Contains(running.Id)))
            Take();
    }

    /// <summary>Of two versions of a puzzle the one with more moves stays.</summary>
    private void Take()
    {
        if (
            Event is not { } running
            || running.Progress?.FirstOrDefault()?.GameData?.ToObject<WordWheelGameData>() is not { } told
        )
            return;
        // Only the same event is merged. For another one, the kept flags and moves give way to
        // what was told.
        if (running.Id == Model.ChallengeId && Model.GameData is { } known)
        {
            // Flags are joined, so one set here survives an answer that doesn't know it yet.
            told.Flags |= known.Flags;
            foreach (var puzzle in told.Puzzles)
            {
                // A newer game may have another wheel in its place.
                var here = known.Puzzles.Find(one =>
                    one.Number == puzzle.Number
                    && one.Board!.WordObjs.SequenceEqual<JToken>(puzzle.Board!.WordObjs, JToken.EqualityComparer)
                );
                // With 5 moves here and 3 told, the 5 stay; with equal counts the told ones do.
                // When no matching wheel is known, the comparison with null is false. SolvedAt
                // goes with its moves, so that the two agree.
                if (here?.Moves?.Count > (puzzle.Moves?.Count ?? 0))
                    (puzzle.Moves, puzzle.SolvedAt) = (here.Moves, here.SolvedAt);
            }
            // An older answer doesn't know the last ones.
            told.Puzzles.AddRange(known.Puzzles.Skip(told.Puzzles.Count));
        }
        (Model.ChallengeId, Model.GameData) = (running.Id, told);
        Save();
        FollowTime();
        // FollowTime returns without telling while a wheel is still locked, so the news is told
        // here in any case.
        TellChange();
    }

    private void FollowTime()
    {
        // While the next locked wheel is still to come, there is nothing to ask or tell. The
        // Changed event of the moments leads here again.
        if (Puzzles.FirstOrDefault(IsLocked) is { } next && !_moments.HasCome(LockOf(next)))
            return;
        // MoreComeAt has a value only when all wheels are complete, so a set that is still being
        // played never asks for the next.
        if (MoreComeAt is { } more && _moments.HasCome(more))
            _askingForMore.Begin().DoNotAwait(Log<WordWheelManager>.Instance);
        TellChange();
    }

    private static void TellChange()
    {
        // The home lists are updated as well, because wheels that come or open change CardCount
        // and Items.
        GameEventBus.Instance.Dispatch(WordWheelChangedEvent.Instance);
        HomeLists.Update();
    }

    private bool IsWord(string text)
    {
        if (_words is null)
            return false;
        var word = new LocWord(_words.GetLocLanguage());
        word.InitFromText(text);
        // A text that gets no indexes in this language is no word, and isn't looked up.
        return word.Indexes is not null && _words.HasIndexedWord(word);
    }

    /// <summary>
    /// Words and revealed cells share one list. It is null until the first move, so it is made
    /// here.
    /// </summary>
    private static void Keep(WordWheelPuzzleData puzzle, JToken move) => (puzzle.Moves ??= []).Add(move);

    /// <summary>
    /// Keeps one hidden cell, picked at random, as a move, or nothing when all are shown. The state
    /// passed in has to include the moves so far and isn't changed itself, so a second letter needs
    /// a new one.
    /// </summary>
    private void Reveal(WordWheelPuzzleData puzzle, WordWheelState state)
    {
        var hidden = state.Hidden.ToArray();
        if (hidden.Length == 0)
            return;
        var cell = hidden[_random.Next(hidden.Length)];
        Keep(puzzle, WheelMoves.Of(cell));
    }

    private void CommitChange(WordWheelPuzzleData puzzle)
    {
        // Asked after the move was kept, so the last word or letter counts. SolvedAt has to be set
        // before SaveNow, to be saved together with that move.
        var isComplete = IsComplete(puzzle);
        if (isComplete)
            puzzle.SolvedAt = TimeUtils.ServerUnix();
        // A word that was found stays found, even if the game ends with it.
        SaveNow().DoNotAwait(Log<WordWheelManager>.Instance);
        if (isComplete)
        {
            WordWheelUITaxonomy.TrackPuzzleComplete(puzzle);
            // NumComplete includes this wheel by now. The total is written, not added to, so
            // counting twice changes nothing.
            CountBonusPuzzles();
        }
        GameEventBus.Instance.Dispatch(WordWheelChangedEvent.Instance);
        SendProgress();
    }

    /// <summary>
    /// Sends the whole data along with the number of moves on all wheels: 4 on one and 3 on another
    /// give 7. Revealed letters count too, so the number grows with each move that is kept.
    /// </summary>
    private void SendProgress() =>
        _service
            .RecordProgress(new(Model.ChallengeId, Puzzles.Sum(static one => one.Moves?.Count ?? 0)), Model.GameData!)
            .DoNotAwait(Log<WordWheelManager>.Instance);

    /// <summary>
    /// Take puts new puzzle objects in place of the old ones, so whatever outlasts a wait should
    /// hold the number and look the wheel up again.
    /// </summary>
    private WordWheelPuzzleData? Find(int number) => Puzzles.FirstOrDefault(one => one.Number == number);

    private WheelHint HintFor(int puzzle) => new(Model.ChallengeId, puzzle);

    private void Take(WheelHint hint, Verdict verdict)
    {
        if (verdict != Verdict.Taken)
            return;
        // The hint is paid for, but its event or wheel is gone or the wheel is complete. It is
        // noted as left over, which makes a later one free, and listeners are told so that they
        // ask IsHintFree again.
        if (hint.ChallengeId != Event?.Id || Find(hint.Puzzle) is not { } puzzle || IsComplete(puzzle))
        {
            _notes.LeaveHelp(Letter);
            GameEventBus.Instance.Dispatch(WordWheelChangedEvent.Instance);
            return;
        }
        // The answer may come when no word list is loaded. The kept words have counted before, so
        // all of them are accepted here.
        Reveal(puzzle, StateOf(puzzle, static _ => true));
        WordWheelUITaxonomy.TrackHintGranted(puzzle, Settings.WordWheelHintCost);
        CommitChange(puzzle);
    }
}

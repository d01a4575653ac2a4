using Brisko.Core.Tasks;

namespace Lexaloo.Clubs;

/// <summary>The board of the daily puzzle with its keys. What the back end has judged turns letter by letter.</summary>
public sealed partial class GuildsDailyPuzzleScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    private static readonly string[] LetterSounds =
    [
        "letterCorrect1",
        "letterCorrect2",
        "letterCorrect3",
        "letterCorrect4",
        "letterCorrect5",
    ];

    private static readonly TimeSpan TurnTime = TimeSpan.FromSeconds(0.22);
    private static readonly TimeSpan JumpTime = TimeSpan.FromSeconds(0.08);

    /// <summary>The row that is turning, and how many of its letters show.</summary>
    private (int Row, int Letters)? _turning;

    /// <summary>The row that has found the word, and how many of its letters have jumped for joy.</summary>
    private (int Row, int Letters) _jumping = (-1, 0);

    /// <summary>The puzzle on the board. The next one may have come already.</summary>
    private GuildsDailyPuzzleGameModel _shown = new();

    /// <summary>The player has sent a word while the row before was still turning.</summary>
    private bool _isNextDue;

    private readonly Observable<bool> _isAsking = new(false);
    private DialogController? _introduction;
    private bool _isEnding;

    /// <summary>The screen has slid in.</summary>
    private readonly TaskCompletionSource _whenInPlace = new();

    public bool IsReady { get; private set; }

    /// <summary>The back end hasn't answered yet.</summary>
    public bool IsWaiting => _isAsking.Value;

    /// <summary>Their numbers, from the top.</summary>
    public IReadOnlyList<int> Rows => [.. Enumerable.Range(0, Game.Board?.Guesses ?? 0)];

    public IReadOnlyList<string> TopKeys { get; } = ToKeys("QWERTYUIOP");

    public IReadOnlyList<string> MiddleKeys { get; } = ToKeys("ASDFGHJKL");

    public IReadOnlyList<string> BottomKeys { get; } = ToKeys("ZXCVBNM");

    /// <summary>What the next row would bring.</summary>
    public int Stars => Game.IsComplete ? Game.StarsEarned : Game.StarsFor(Game.CurrentActiveRowIndex);

    public bool HasSecondStar => Stars >= 2;

    public bool HasThirdStar => Stars >= 3;

    /// <summary>What the hidden word would bring in the next row: a clue to its letters.</summary>
    public int Score =>
        Game.Word == "" ? 0 : Puzzle.GetScoreForWordOnRow(Game.Word, _turning?.Row ?? Game.CurrentActiveRowIndex);

    public bool HasScore => Score > 0;

    public string TimeLeft => LocTimeUtils.SecondsAsFormattedString(Puzzle.TimeLeftSeconds, 2) ?? "";

    public bool IsEndingSoon => Puzzle.IsEndingSoon;

    /// <summary>While a row turns, the next one waits for it.</summary>
    public bool CanSubmit => Puzzle.IsCurrentGuessValid && !IsWaiting && !_isNextDue;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    private static GuildsDailyPuzzleGameModel Game => Puzzle.CurrentGame;

    /// <summary>How much of a row the player may see.</summary>
    public int ShownLetters(int row) =>
        _turning is { } turning && turning.Row == row ? turning.Letters
        : row < Game.Guesses.Count ? int.MaxValue
        : 0;

    public bool HasJumped(int row, int place) => row == _jumping.Row && place < _jumping.Letters;

    /// <summary>Rows of which the keys know.</summary>
    public int ShownRows => _turning?.Row ?? Game.Guesses.Count;

    public void OnLetterPressed(string letter)
    {
        if (IsWaiting)
            return;
        ModelRoot.SoundSystem.OnAudioEvent("tilePickUp");
        Puzzle.AddLetterToGuess(letter);
    }

    public void OnBackspacePressed()
    {
        if (IsWaiting)
            return;
        _isNextDue = false;
        ModelRoot.SoundSystem.OnAudioEvent("backspace");
        Puzzle.RemoveLetterFromGuess();
    }

    public void OnSubmitPressed()
    {
        if (!CanSubmit)
            return;
        if (_turning is null)
        {
            Do(Submit);
            return;
        }
        _isNextDue = true;
        NotifyGuess();
    }

    public void OnInfoPressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackTooltipFTUEClick();
        ModelRoot.GuildsDailyPuzzleUIManager.ShowMainIntroFTUE();
    }

    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData)
    {
        if (!IsReady || _isEnding)
            return;
        if (!IsOver(_shown))
            _shown = Game;
        Refresh();
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        _whenInPlace.TrySetResult();
    }

    public override void WillClose() => ModelRoot.GuildsDailyPuzzleUIManager.LeaveEnd();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        Events.Add<GuildsDailyPuzzleCurrentGuessChangedEvent>(NotifyGuess);
        Load().DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);
    }

    private static string[] ToKeys(string letters) => [.. letters.Select(static letter => $"{letter}")];

    private async Task Load()
    {
        var fetching = Puzzle.FetchOrCreateGameData();
        var reading = Explain(fetching);
        var isThere = await fetching;
        if (!isThere)
            await reading;
        if (!this.IsAlive())
            return;
        if (!isThere)
        {
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
            Close();
            return;
        }
        if (LeaveForResult())
            return;
        (_shown, _jumping) = (Game, (-1, 0));
        IsReady = true;
        Puzzle.MarkSeen();
        // He has closed the puzzle before the answer to his last row, which turns here.
        if (Puzzle.IsGuessOnItsWay)
            Do(Submit);
        Refresh();
        if (!_isEnding)
            await Introduce(reading);
    }

    /// <summary>Whoever is here for the first time reads how it goes while the puzzle is on its way.</summary>
    /// <returns>Whether he has.</returns>
    private async Task<bool> Explain(Task<bool> fetching)
    {
        var screens = ModelRoot.GuildsDailyPuzzleUIManager;
        // He may have read it on another device.
        await Task.WhenAny(screens.WhenSeenIsKnown, fetching);
        if (!IsOpen || screens.Seen.HasSeenIntroMainFTUE.Value)
            return false;
        _introduction = screens.ShowMainIntroFTUE();
        await _introduction.UntilClosed();
        return true;
    }

    /// <summary>Of a puzzle that was played on another device. The player has seen its end there.</summary>
    private bool LeaveForResult()
    {
        if (!ModelRoot.GuildsDailyPuzzleUIManager.HasEnded)
            return false;
        _introduction?.Close();
        Close();
        ModelRoot.GuildsDailyPuzzleUIManager.Open();
        return true;
    }

    /// <summary>Where he finds again how it goes, and what else there is at the next visit.</summary>
    private async Task Introduce(Task<bool> reading)
    {
        var seen = ModelRoot.GuildsDailyPuzzleUIManager.Seen;
        if (await reading)
        {
            if (this.IsAlive())
            {
                GuildsDailyPuzzleTaxonomy.TrackTooltipFTUEView();
                Point(nameof(InfoHint), () => InfoHint = TooltipData.Show());
            }
        }
        else if (!seen.HasSeenForesightFTUE.Value)
        {
            // Only then does the hint stand where it stays.
            await _whenInPlace.Task;
            if (!this.IsAlive() || !CanUseForesight)
                return;
            seen.HasSeenForesightFTUE.Value = true;
            GuildsDailyPuzzleTaxonomy.TrackForesightFTUEView();
            Point(nameof(ForesightHint), () => ForesightHint = TooltipData.Show());
        }
    }

    /// <summary>One thing at a time.</summary>
    private void Do(Func<Task> work) => DoAsync(work).DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);

    private async Task DoAsync(Func<Task> work)
    {
        using (_isAsking.Begin(Refresh))
        {
            NotifyGuess();
            await work();
        }
        if (!_isNextDue)
            return;
        _isNextDue = false;
        if (this.IsAlive() && CanSubmit)
            Do(Submit);
    }

    /// <summary>The answer to what is on its way comes first. An end may also have come without one.</summary>
    private void Refresh()
    {
        if (!this.IsAlive())
            return;
        NotifyEverything();
        FollowTime();
        if (IsReady && !_isEnding && !IsWaiting && _turning is null && (_shown.IsComplete || IsOver(_shown)))
            End(_shown).DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);
    }

    /// <summary>Each time that it tells leads back here.</summary>
    private static void FollowTime()
    {
        if (!Puzzle.HasPuzzleExpired)
            Puzzle.Times.FollowCountdown(Puzzle.TimeLeftSeconds);
    }

    private async Task Submit()
    {
        var game = Game;
        var (row, guess) = (game.Guesses.Count, game.CurrentGuess);
        // Before the answer, so that nothing of the row shows at once.
        _turning = (row, 0);
        try
        {
            var answer = await Puzzle.SubmitCurrentGuess();
            if (!this.IsAlive())
                return;
            // While the row turns, the next one can be written.
            _isAsking.Value = false;
            NotifyGuess();
            if (answer == PuzzleAnswer.Done)
                await Turn(game);
            else if (answer == PuzzleAnswer.Lost)
                ModelRoot.DialogManager.SpawnFailureDialog(Puzzle.IsKnown);
        }
        finally
        {
            _turning = null;
        }
        if (!this.IsAlive())
            return;
        TellRows();
        // The back end may know it otherwise.
        game = IsOver(game) ? game : Game;
        if (game.IsComplete && (game.Guesses.ElementAtOrDefault(row) == guess || !LeaveForResult()))
            await End(game);
    }

    private async Task Turn(GuildsDailyPuzzleGameModel game)
    {
        var row = _turning!.Value.Row;
        var states = PuzzleRules.Judge(game.Guesses[row], game.Word);
        var right = 0;
        for (var letters = 1; letters <= states.Length && this.IsAlive(); letters++)
        {
            _turning = (row, letters);
            TellRows();
            ModelRoot.SoundSystem.OnAudioEvent(
                states[letters - 1] switch
                {
                    GuildsDailyPuzzleMoveLetterState.Correct => LetterSounds[
                        Math.Min(right++, LetterSounds.Length - 1)
                    ],
                    GuildsDailyPuzzleMoveLetterState.IncorrectPosition => "letterIncorrectPosition",
                    _ => "letterIncorrect",
                }
            );
            await TaskUtil.Delay(TurnTime, default);
        }
    }

    private async Task Rejoice(GuildsDailyPuzzleGameModel game)
    {
        for (var letters = 1; letters <= game.Word.Length && this.IsAlive(); letters++)
        {
            _jumping = (game.CurrentActiveRowIndex, letters);
            TellRows();
            await TaskUtil.Delay(JumpTime, default);
        }
        await TaskUtil.Delay(TurnTime * 2, default);
    }

    /// <summary>The screen stays for another row, and shows the next puzzle to whoever was too late.</summary>
    private async Task End(GuildsDailyPuzzleGameModel game)
    {
        if (_isEnding || !this.IsAlive())
            return;
        var wasTooLate = !game.IsComplete;
        _isEnding = true;
        if (game.State == GuildsDailyPuzzleGameState.Win)
            await Rejoice(game);
        if (!this.IsAlive())
            return;
        // The next puzzle must not show behind the end of this one.
        IsReady = !IsOver(game);
        NotifyEverything();
        await ModelRoot.GuildsDailyPuzzleUIManager.HandleEogFlow(game);
        if (!this.IsAlive())
            return;
        if (!wasTooLate && (Game.IsComplete || IsOver(game)))
        {
            Close();
            return;
        }
        _isEnding = false;
        if (wasTooLate)
        {
            await Load();
        }
        else
        {
            _shown = Game;
            NotifyEverything();
        }
    }

    private static bool IsOver(GuildsDailyPuzzleGameModel game) =>
        game.EndsAt != Game.EndsAt || Puzzle.HasPuzzleExpired;

    private static void TellRows() => GameEventBus.Instance.Dispatch(GuildsDailyPuzzleMovesUpdatedEvent.Instance);

    private void NotifyGuess()
    {
        NotifyPropertyChanged(nameof(Score));
        NotifyPropertyChanged(nameof(HasScore));
        NotifyPropertyChanged(nameof(CanSubmit));
        NotifyPropertyChanged(nameof(CanUseForesight));
        NotifyPropertyChanged(nameof(IsWaiting));
    }
}

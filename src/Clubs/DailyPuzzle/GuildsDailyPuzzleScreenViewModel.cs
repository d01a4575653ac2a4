using Brisko.Core.Tasks;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>The board of the daily puzzle with its keys. What the back end has judged turns letter by letter.</summary>
public sealed class GuildsDailyPuzzleScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>,
        IEventSubscriber<GuildsDailyPuzzleCurrentGuessChangedEvent>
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

    /// <summary>The row that is turning, and how many of its letters show.</summary>
    private (int Row, int Letters)? _turning;

    private bool _hasExpired;

    public bool IsReady { get; private set; }

    /// <summary>The back end hasn't answered yet.</summary>
    public bool IsWaiting { get; private set; }

    /// <summary>Their numbers, from the top.</summary>
    public IReadOnlyList<int> Rows => [.. Enumerable.Range(0, Game.Board?.Guesses ?? 0)];

    public IReadOnlyList<string> TopKeys { get; } = ToKeys("QWERTYUIOP");

    public IReadOnlyList<string> MiddleKeys { get; } = ToKeys("ASDFGHJKL");

    public IReadOnlyList<string> BottomKeys { get; } = ToKeys("ZXCVBNM");

    /// <summary>What the next row would bring.</summary>
    public int Stars => Game.IsComplete ? Game.StarsEarned : Game.StarsFor(Game.CurrentActiveRowIndex);

    public bool HasSecondStar => Stars >= 2;

    public bool HasThirdStar => Stars >= 3;

    public int Score => Puzzle.GetScoreForWordOnRow(Game.CurrentGuess, Game.CurrentActiveRowIndex);

    public string TimeLeft => LocTimeUtils.SecondsAsFormattedString(Puzzle.TimeLeftSeconds, 2) ?? "";

    public bool IsEndingSoon => Puzzle.IsEndingSoon;

    public int ForesightCount => Puzzle.ForesightsLeft;

    public bool CanUseForesight => Puzzle.CanUseForesight && !IsWaiting && _turning is null;

    public bool CanSubmit => Puzzle.IsCurrentGuessValid && !IsWaiting && _turning is null;

    public bool IsNoWord => Puzzle.IsGuessComplete && !Puzzle.IsCurrentGuessValid;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    private static GuildsDailyPuzzleGameModel Game => Puzzle.CurrentGame;

    /// <summary>How much of a row the player may see.</summary>
    public int ShownLetters(int row) =>
        _turning is { } turning && turning.Row == row ? turning.Letters
        : row < Game.Guesses.Count ? int.MaxValue
        : 0;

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
        ModelRoot.SoundSystem.OnAudioEvent("backspace");
        Puzzle.RemoveLetterFromGuess();
    }

    public void OnSubmitPressed()
    {
        if (CanSubmit)
            Do(Submit);
    }

    public void OnForesightPressed()
    {
        if (!CanUseForesight)
            return;
        if (ForesightCount > 0)
            Do(async () => await Puzzle.UseForesightPowerup());
        else
            ModelRoot
                .StoreUIManager.SpawnInstantBuyDialog(
                    "lxo3_foresight_instant_buy",
                    "ForesightInstantBuyDialog",
                    "clubs_daily_puzzle_instant_buy",
                    isBought =>
                    {
                        if (isBought && this.IsAlive() && CanUseForesight)
                            Do(async () => await Puzzle.UseForesightPowerup());
                    }
                )
                .DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);
    }

    public void OnInfoPressed() => ModelRoot.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleIntroDialogViewModel>();

    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData)
    {
        if (Puzzle.HasPuzzleExpired && IsReady && !_hasExpired)
            Expire();
        NotifyEverything();
    }

    public void OnEvent(GuildsDailyPuzzleCurrentGuessChangedEvent eventData) => NotifyGuess();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        Events.Add<GuildsDailyPuzzleCurrentGuessChangedEvent>(this);
        Load().DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);
    }

    private static string[] ToKeys(string letters) => [.. letters.Select(static letter => $"{letter}")];

    private async Task Load()
    {
        var isThere = await Puzzle.FetchOrCreateGameData();
        if (!this.IsAlive())
            return;
        if (!isThere)
        {
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
            Close();
            return;
        }
        IsReady = true;
        Puzzle.MarkSeen();
        NotifyEverything();
        Puzzle.Times.FollowCountdown(Puzzle.TimeLeftSeconds);
        if (!ModelRoot.GuildsDailyPuzzleUIManager.Seen.HasSeenIntroMainFTUE.Value)
            OnInfoPressed();
    }

    /// <summary>One thing at a time.</summary>
    private void Do(Func<Task> work) => DoAsync(work).DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);

    private async Task DoAsync(Func<Task> work)
    {
        IsWaiting = true;
        NotifyGuess();
        try
        {
            await work();
        }
        finally
        {
            IsWaiting = false;
            if (this.IsAlive())
                NotifyEverything();
        }
    }

    private async Task Submit()
    {
        // Before the answer, so that nothing of the row shows at once.
        _turning = (Game.Guesses.Count, 0);
        try
        {
            var answer = await Puzzle.SubmitCurrentGuess();
            if (!this.IsAlive())
                return;
            // While the row turns, the next one can be written.
            IsWaiting = false;
            NotifyGuess();
            if (answer == PuzzleAnswer.Done)
                await Turn();
            else if (answer == PuzzleAnswer.Lost)
                ModelRoot.DialogManager.SpawnStandardErrorDialog();
        }
        finally
        {
            _turning = null;
        }
        if (this.IsAlive())
            TellRows();
        if (this.IsAlive() && Game.IsComplete)
            await End();
    }

    private async Task Turn()
    {
        var row = _turning!.Value.Row;
        var states = PuzzleRules.Judge(Game.Guesses[row], Game.Board!.WinningWord!);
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

    /// <summary>The screen stays only for another row.</summary>
    private async Task End()
    {
        await TaskUtil.Delay(TurnTime * 2, default);
        var goesOn = await ModelRoot.GuildsDailyPuzzleUIManager.HandleEogFlow();
        if (!goesOn && this.IsAlive())
            Close();
    }

    private void Expire()
    {
        _hasExpired = true;
        if (IsWaiting || Game.IsComplete)
            return;
        ModelRoot.DialogManager.SpawnStandardDialog("ClubsPuzzleExpiredDialog");
        Close();
    }

    private static void TellRows() => GameEventBus.Instance.Dispatch(GuildsDailyPuzzleMovesUpdatedEvent.Instance);

    private void NotifyGuess()
    {
        NotifyPropertyChanged(nameof(Score));
        NotifyPropertyChanged(nameof(CanSubmit));
        NotifyPropertyChanged(nameof(CanUseForesight));
        NotifyPropertyChanged(nameof(IsNoWord));
        NotifyPropertyChanged(nameof(IsWaiting));
    }
}

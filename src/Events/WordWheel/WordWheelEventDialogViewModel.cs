/*
 * Turns the state of WordWheelManager into titles, progress and buttons for the wheels' dialog.
 * Nearly everything is computed on each read; only the end-of-puzzle flag is kept, taken from the
 * spawn data. Each WordWheelChangedEvent therefore just notifies, and the view reads the new
 * values.
 */
namespace Lexaloo.Events;

/// <summary>How many wheels are done, and when the next ones come.</summary>
public sealed class WordWheelEventDialogViewModel : DialogViewModelBase, IEventSubscriber<WordWheelChangedEvent>
{
    private bool _isEndOfPuzzle;

    public string TitleKey =>
        IsAllDone ? "word_wheel_all_done"
        : _isEndOfPuzzle ? "word_wheel_puzzle_done"
        : "word_wheel_title";

    public string Steps => LocMain.Text("mode_progress", WordWheel.NumComplete, WordWheel.Puzzles.Count);

    /// <summary>
    /// With 3 of 7 wheels done this is about 0.43. An empty list gives 0, where the float division
    /// would give NaN.
    /// </summary>
    public float Progress => WordWheel.Puzzles.Count == 0 ? 0 : (float)WordWheel.NumComplete / WordWheel.Puzzles.Count;

    public bool CanPlay => WordWheel.FirstPlayable is not null;

    /// <summary>More wheels come, though not now.</summary>
    public bool IsWaiting => !CanPlay && SecondsUntilUnlock > 0;

    public bool CanUnlock => WordWheel.UnlockPackage is not null;

    /// <summary>In coins, for the next wheels.</summary>
    public int UnlockCost => WordWheel.UnlockPackage?.CoinCost ?? 0;

    public long SecondsUntilUnlock => WordWheel.SecondsUntilUnlock;

    /// <summary>
    /// The count check matters before wheels have loaded: 0 equals 0, and the title would claim
    /// that all are done.
    /// </summary>
    private static bool IsAllDone => WordWheel.Puzzles.Count > 0 && WordWheel.NumComplete == WordWheel.Puzzles.Count;

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    public void OnCtaPressed()
    {
        Close();
        if (WordWheel.FirstPlayable is { } next)
            ModelRoot
                .WordWheelUIManager.PlayGameInDialogAsync(next)
                .DoNotAwait(Log<WordWheelEventDialogViewModel>.Instance);
    }

    public void OnUnlockPressed() =>
        ModelRoot.WordWheelUIManager.UnlockPuzzlesFlow().DoNotAwait(Log<WordWheelEventDialogViewModel>.Instance);

    public void OnClosePressed() => Close();

    public void OnEvent(WordWheelChangedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Data that fails validation leaves the dialog without its base setup and without the
        // subscription.
        if (!ValidateArguments(data, out _isEndOfPuzzle))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<WordWheelChangedEvent>(this);
        NotifyEverything();
    }
}

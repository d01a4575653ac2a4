/*
 * Turns the wheel manager's state into the event dialog's texts, progress and buttons. DialogState
 * is chosen on opening, from whether the event's own wheels are complete and whether a puzzle has
 * just ended, and afterwards only the switch to the statistics changes it. The other values are
 * computed anew at each read, so a changed wheel or new packages need no more than a notification.
 * Playing closes the dialog before the game opens, and a successful unlock goes on to play at
 * once.
 */
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>How many wheels are done, what can be played, and how one gets to more.</summary>
public sealed class WordWheelEventDialogViewModel : DialogViewModelBase, IEventSubscriber<WordWheelChangedEvent>
{
    // So long the box lies still between two hops.
    private const float HopPause = 4;
    private const float HopHeight = 10;
    private const float HopSeconds = 0.18f;

    private bool _isEndOfPuzzle;

    /// <summary>What the wheels bring.</summary>
    [Set]
    public SceneObject? Prize { get; set; }

    public WordWheelDialogState DialogState { get; private set; }

    /// <summary>
    /// The guarded arm has to stand before the plain BonusPuzzle one, or a wheel that has just
    /// ended would get the title that offers more.
    /// </summary>
    public string TitleKey =>
        DialogState switch
        {
            WordWheelDialogState.EndOfPuzzle => "word_wheel_puzzle_done",
            WordWheelDialogState.EndOfEvent => "word_wheel_all_done",
            WordWheelDialogState.BonusPuzzle when _isEndOfPuzzle => "word_wheel_puzzle_done",
            WordWheelDialogState.BonusPuzzle => "word_wheel_more_title",
            WordWheelDialogState.BonusPuzzleCompleted => "word_wheel_set_done",
            WordWheelDialogState.BonusPuzzleStats => "word_wheel_stats",
            _ => "word_wheel_title",
        };

    /// <summary>Explains the game to who hasn't begun. None while the next wheels are awaited, which has its own line.</summary>
    public string InfoKey =>
        WordWheel.NumComplete == 0 && !IsInProgress(WordWheel.FirstPlayable) ? "word_wheel_how"
        : WordWheel.FirstPlayable is not { } next
            ? WordWheel.Status == WordWheelEventStatus.BonusForSale ? "word_wheel_more"
                : ""
        : IsInProgress(next) ? "word_wheel_in_progress"
        : FirstNumber == LastNumber ? "word_wheel_one_new"
        : "word_wheel_some_new";

    public bool HasInfo => InfoKey != "";

    /// <summary>Of those that can be played.</summary>
    public int FirstNumber => NumberOf(WordWheel.FirstPlayable);

    /// <inheritdoc cref="FirstNumber"/>
    public int LastNumber => NumberOf(WordWheel.LastPlayable);

    public string Steps => LocMain.Text("mode_progress", Done, Target);

    /// <summary>
    /// Target is 0 when there are neither wheels nor a goal, and the division would then give NaN.
    /// </summary>
    public float Progress => Target == 0 ? 0 : (float)Done / Target;

    public int LifetimeTotalBonusPuzzlesPlayed => WordWheel.LifetimeTotalBonusPuzzlesPlayed;

    public bool HasStats => DialogState == WordWheelDialogState.BonusPuzzleStats;

    public bool CanPlay => WordWheel.FirstPlayable is not null;

    /// <summary>Leads on from a set that is complete.</summary>
    public bool CanContinue => DialogState == WordWheelDialogState.BonusPuzzleCompleted;

    /// <summary>More wheels come, though not now.</summary>
    public bool IsWaiting => !CanPlay && !CanContinue && SecondsUntilUnlock > 0;

    public long SecondsUntilUnlock => WordWheel.SecondsUntilUnlock;

    /// <summary>Not before the price is known.</summary>
    public bool CanBuy => PuzzlePrice == WordWheelPuzzlePaymentType.Coin && CoinCost > 0;

    public bool CanWatch => PuzzlePrice == WordWheelPuzzlePaymentType.WatchToEarn;

    public bool CanUnlock => CanBuy || CanWatch;

    public int CoinCost => PuzzlePricingInfo?.CoinCost ?? 0;

    /// <summary>
    /// Without an event the end is 0, so the difference is negative and is cut to 0.
    /// </summary>
    public static long TimeLeft => Math.Max(0, WordWheel.EventEndsAt - TimeUtils.ServerUnix());

    /// <summary>
    /// Also true at 0, when the event is over or gone. HasTimeLeft tells these cases apart.
    /// </summary>
    public static bool IsEndingSoon => TimeLeft < TimeUtils.DayInSeconds;

    public bool HasTimeLeft => TimeLeft > 0;

    public static IAssetRef<object>? BoxIcon => ModelRoot.WordWheelBoxIcon;

    /// <summary>
    /// Free stands both for a completed set, which leads on without paying, and for no offer at
    /// all. Either way CanBuy and CanWatch are false.
    /// </summary>
    private WordWheelPuzzlePaymentType PuzzlePrice =>
        CanContinue
            ? WordWheelPuzzlePaymentType.Free
            : PuzzlePricingInfo?.PuzzlePaymentType ?? WordWheelPuzzlePaymentType.Free;

    private static WordWheelPuzzlePricingInfo? PuzzlePricingInfo => ModelRoot.WordWheelUIManager.PuzzlePricingInfo;

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    /// <summary>
    /// Past the own wheels the bar counts one set, except at EndOfEvent, which still shows the own
    /// ones: with 6 of them it is 6 of 6, not 0 of 3.
    /// </summary>
    private int Target =>
        WordWheel.IsBonus && !IsOwnEnd ? WordWheel.Settings.NumBonusPuzzlesPerSet : WordWheel.GoalValue;

    private int Done
    {
        get
        {
            if (!WordWheel.IsBonus || IsOwnEnd)
                return Math.Min(WordWheel.NumComplete, WordWheel.GoalValue);
            // With 6 own wheels and sets of 3, 8 complete give 2, and 9 give 0. That 0 is shown as
            // a full 3 when a set is complete or in the statistics, but stays 0 when a new set is
            // about to begin.
            var done = (WordWheel.NumComplete - WordWheel.GoalValue) % Target;
            return CanContinue || HasStats && done == 0 ? Target : done;
        }
    }

    private bool IsOwnEnd => DialogState == WordWheelDialogState.EndOfEvent;

    public void OnBoxPressed() => ModelRoot.ShowContentsOfBox(WordWheelUIManager.Box);

    public void OnCtaPressed()
    {
        WordWheelUITaxonomy.TrackClickPlay(WordWheel.IsBonus);
        PlayPuzzle();
    }

    /// <summary>
    /// Nothing here leads back to the former state; the dialog has to be opened again for that.
    /// </summary>
    public void ShowBonusStats()
    {
        DialogState = WordWheelDialogState.BonusPuzzleStats;
        NotifyEverything();
    }

    public void OnUnlockPressed() => Unlock().DoNotAwait(Log<WordWheelEventDialogViewModel>.Instance);

    public void OnClosePressed()
    {
        // Closing while something is for sale counts as declining it. PlayPuzzle calls Close
        // directly, so that playing isn't counted so.
        if (PuzzlePricingInfo is { } price)
            WordWheelUITaxonomy.TrackPuzzlesForSale(price, WordWheel.IsBonus, isDeclined: true, _isEndOfPuzzle);
        Close();
    }

    public void OnEvent(WordWheelChangedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _isEndOfPuzzle))
            return;
        // Has to be set before NotifyEverything, as titles, Target and Done read it. It isn't
        // determined again when wheels change while the dialog is open.
        DialogState = DetermineDialogState();
        base.InitializeInternal(parent, data);
        Events.Add<WordWheelChangedEvent>(this);
        Events.Add<PackagesUpdatedEvent>(NotifyEverything);
        NotifyEverything();
        WordWheelUITaxonomy.TrackViewed();
        // Told once for each opening, and just when a scene is what opens the next wheels.
        if (CanWatch)
            ModelRoot.WatchToEarnUIManager.ReportSurfaced(WatchToEarnSurfacingPoint.CasualGameEvent);
        if (Prize is { } box)
            StartRoutine(Hop(box));
    }

    /// <summary>
    /// The last three arms are reached only when the own wheels are complete and a puzzle has just
    /// ended. With 6 own wheels, 6 complete is EndOfEvent; 7 is BonusPuzzle if another can be
    /// played; 9 with none left to play is BonusPuzzleCompleted.
    /// </summary>
    private WordWheelDialogState DetermineDialogState() =>
        (WordWheel.IsBonus, _isEndOfPuzzle) switch
        {
            (false, false) => WordWheelDialogState.PlayNextPuzzle,
            (false, true) => WordWheelDialogState.EndOfPuzzle,
            (true, false) => WordWheelDialogState.BonusPuzzle,
            _ when WordWheel.NumComplete == WordWheel.GoalValue => WordWheelDialogState.EndOfEvent,
            _ when WordWheel.FirstPlayable is not null => WordWheelDialogState.BonusPuzzle,
            _ => WordWheelDialogState.BonusPuzzleCompleted,
        };

    /// <summary>
    /// Revealed letters are kept as moves too, so a wheel with just a hint is in progress.
    /// </summary>
    private static bool IsInProgress(WordWheelPuzzleData? puzzle) => puzzle?.Moves is { Count: > 0 };

    private static int NumberOf(WordWheelPuzzleData? puzzle) =>
        puzzle is null ? 0 : WordWheel.BonusPuzzleNumber(puzzle.Number);

    private void PlayPuzzle()
    {
        Close();
        if (WordWheel.FirstPlayable is { } next)
            ModelRoot
                .WordWheelUIManager.PlayGameInDialogAsync(next)
                .DoNotAwait(Log<WordWheelEventDialogViewModel>.Instance);
    }

    private async Task Unlock()
    {
        // The price is held before the wait, so that what is tracked is the offer that was
        // accepted, even if the current one has changed since. The dialog may be gone when the
        // flow ends, and then no game is opened.
        if (
            PuzzlePricingInfo is not { } price
            || !await KeepUntil(ModelRoot.WordWheelUIManager.UnlockPuzzlesFlow(price))
            || !this.IsAlive()
        )
            return;
        WordWheelUITaxonomy.TrackPuzzlesForSale(price, WordWheel.IsBonus, isDeclined: false, _isEndOfPuzzle);
        PlayPuzzle();
    }

    /// <summary>What waits at the end can't wait.</summary>
    private IEnumerator<object?> Hop(SceneObject box)
    {
        // Read once, before the first hop, so that each hop comes down to the same height.
        var ground = box.Place.LocalPosition.Y;
        while (true)
        {
            yield return Wait.Seconds(HopPause);
            // The loop doesn't wait for the sequence, so the next pause begins along with the hop,
            // whose two halves take 2 × 0.18 = 0.36 seconds of it.
            new Sequence()
                .Append(box.Place.LocalMoveTo(Axis.Y, ground + HopHeight, HopSeconds).Ease(Ease.OutQuad))
                .Append(box.Place.LocalMoveTo(Axis.Y, ground, HopSeconds).Ease(Ease.InQuad))
                .On(this);
        }
    }
}

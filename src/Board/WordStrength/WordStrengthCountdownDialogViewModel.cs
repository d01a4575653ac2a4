namespace Lexaloo.Board;

/// <summary>Says how long the player still has the meter, and closes when that is over.</summary>
public sealed class WordStrengthCountdownDialogViewModel : DialogViewModelBase
{
    [Observe(ObserveFrequency.Second)]
    public string Countdown => LocTimeUtils.GetCountDownTimeText(SecondsLeft);

    /// <summary>Else it has no end.</summary>
    public bool RequiresOptIn => ModelRoot.WordStrengthManager.RequiresOptIn;

    protected override bool SupportsObserveAttribute => true;

    private static long SecondsLeft => ModelRoot.WordStrengthManager.TimeRemainingSeconds;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Countdown));
        NotifyPropertyChanged(nameof(RequiresOptIn));
        if (RequiresOptIn)
            CloseAfter(Wait.Until(static () => SecondsLeft == 0));
        WordStrengthMeterTaxonomy.TrackWordStrengthCountdownDialogOpened(SecondsLeft);
    }
}

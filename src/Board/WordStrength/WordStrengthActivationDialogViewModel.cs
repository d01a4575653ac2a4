/*
 * Shows the offer for one WordStrengthActivationType, which the opener passes as dialog data, and
 * on a tap starts the matching path in WordStrengthUIManager. Coins lead to a second question, W2E
 * to a scene, and the other types activate at once. The dialog also closes when OnActivated fires,
 * whatever began the time.
 */
namespace Lexaloo.Board;

/// <summary>Offers some time with the meter, and shows what it does. The first time is a present that nobody declines.</summary>
public sealed class WordStrengthActivationDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    private const float FillSeconds = 0.6f;
    private const float FillDelay = 0.2f;

    private WordStrengthActivationType _type;
    private Sequence? _fill;

    /// <summary>Grows from the left.</summary>
    [Set, RequireField]
    public Box? ProgressBar { get; set; }

    public WordStrengthActivationType ActivationType => _type;

    /// <summary>
    /// Shuts off dismissal by tapping outside and is the answer of OnBackButton, so a trial is left
    /// through the activation button.
    /// </summary>
    public bool IsForceFlow => _type == WordStrengthActivationType.Trial;

    public int ActivationCost => ModelRoot.WordStrengthManager.BackupPackage?.CoinCost ?? 0;

    public long ActivationDurationSeconds => ModelRoot.WordStrengthManager.ActivationDurationSeconds;

    public void OnActivateClicked()
    {
        WordStrengthMeterTaxonomy.TrackWordStrengthActivationButtonTapped();
        Close();
        var meter = ModelRoot.WordStrengthUIManager;
        (
            _type switch
            {
                WordStrengthActivationType.Coins => meter.CheckAndShowConfirmationDialog(),
                WordStrengthActivationType.W2E => meter.WatchAndActivate(),
                _ => meter.ActivateWordStrengthMeter(),
            }
        ).DoNotAwait(Log<WordStrengthActivationDialogViewModel>.Instance);
    }

    public bool OnBackButton() => IsForceFlow;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Data of the wrong kind ends here, before the base is initialised and the animation is
        // made. That is why OnDestroyed allows for a missing _fill.
        if (!ValidateArguments(data, out _type))
            return;
        base.InitializeInternal(parent, data);
        Events.Add(Close, ModelRoot.WordStrengthUIManager.OnActivated);
        Dialog?.DismissOnTapOutside = !IsForceFlow;
        NotifyPropertyChanged(nameof(IsForceFlow));
        NotifyPropertyChanged(nameof(ActivationType));
        NotifyPropertyChanged(nameof(ActivationCost));
        NotifyPropertyChanged(nameof(ActivationDurationSeconds));
        if (_type == WordStrengthActivationType.Coins)
            GameEventBus.Instance.Dispatch(new ShowInventoryHUDEvent(InventoryBarType.CoinsOnly));
        // Runs from the bar's present right anchor to 1, starting after 0.2 seconds and ending at
        // 0.8.
        _fill = new Sequence().Insert(
            FillDelay,
            Tweens.Value(() => ProgressBar!.AnchorMax.X, Fill, 1, FillSeconds).Ease(Ease.InOutSine)
        );
        WordStrengthMeterTaxonomy.TrackWordStrengthActivationDialogOpened(
            _type,
            ActivationCost,
            ActivationDurationSeconds
        );
    }

    protected override void OnDestroyed()
    {
        // The tween writes to ProgressBar, so it has to stop before the dialog is taken down.
        _fill?.Kill();
        base.OnDestroyed();
    }

    private void Fill(float share) => ProgressBar!.AnchorMax = ProgressBar.AnchorMax with { X = share };
}

using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Leads the player to some time with the meter.</summary>
public sealed class WordStrengthUIManager : InjectableBase, IPopupSource, IEventSubscriber<JudgedLateEvent>
{
    private readonly WordStrengthManager _meter;
    private readonly DialogManager _dialogs;
    private readonly EconomyManager _economy;
    private readonly GameboardManager _board;
    private readonly Func<ISceneOffers?> _scenes;
    private bool _isPaying;

    public WordStrengthUIManager(
        WordStrengthManager meter,
        DialogManager dialogs,
        EconomyManager economy,
        GameboardManager board,
        Func<ISceneOffers?> scenes
    )
    {
        (_meter, _dialogs, _economy, _board, _scenes) = (meter, dialogs, economy, board, scenes);
        Init(meter, dialogs, economy, board);
    }

    private Price Price => new(_meter.BackupPackage?.CoinCost ?? 0, "word_strength");

    /// <summary>The meter has just been switched on.</summary>
    public TriggerObservable OnActivated { get; } = new();

    public IEnumerable<PopupConfig> Popups =>
        [
            new("WordStrengthFtue", () => HasWord && _meter.ShouldShowFtue, CheckAndShowFtue),
            new("WordStrengthReminder", () => HasWord && _meter.ShouldShowReminder, ShowReminder),
            new("WordStrengthExpired", () => HasWord && _meter.HasExpired, ShowExpiry),
        ];

    /// <summary>The player may have played it meanwhile, and nothing is left to measure.</summary>
    private bool HasWord =>
        _board.GameboardState is { Simulation.IsLocalPlayersTurn: true } state
        && state.GetStagedMoveState() == StagedMoveState.ValidPlacement
        && state.GetInvalidWords() is [];

    /// <summary>The player taps the meter, or the place of the one that he has hidden.</summary>
    public void HandleMeterClicked()
    {
        WordStrengthMeterTaxonomy.TrackWordStrengthButtonTapped(_meter.IsActive, _meter.TimeRemainingSeconds);
        if (_meter is { IsActive: true, IsHidden: true })
        {
            _meter.IsHidden = false;
            OnActivated.Trigger();
            return;
        }
        if (_meter.IsActive)
            _dialogs.SpawnDialogWithData<WordStrengthCountdownDialogViewModel>();
        else if (_meter.ActivationType is not WordStrengthActivationType.None and var type)
        {
            _dialogs.SpawnDialogWithData<WordStrengthActivationDialogViewModel>(type);
            _scenes()?.ReportSurfaced(WatchToEarnSurfacingPoint.WordStrengthMeter);
        }
    }

    /// <summary>Begins the player's time once he has watched a scene.</summary>
    public async Task WatchAndActivate()
    {
        if (
            _scenes() is not { } scenes
            || !await scenes.ShowWatchToEarn(WatchToEarnSurfacingPoint.WordStrengthMeter, shouldShowRewardDialog: false)
        )
            return;
        await ActivateWordStrengthMeter();
        scenes.MarkGiven(WatchToEarnSurfacingPoint.WordStrengthMeter);
    }

    public async Task ActivateWordStrengthMeter()
    {
        // The meter shows at once. That it is kept may take the disk a while.
        var kept = _meter.Activate();
        OnActivated.Trigger();
        WordStrengthMeterTaxonomy.TrackWordStrengthHasBecomeActive(_meter.TimeRemainingSeconds);
        WordStrengthMeterTaxonomy.TrackWordStrengthGrantResult(granted: true);
        await kept;
    }

    public async Task CheckAndShowConfirmationDialog()
    {
        if (await _economy.CanPay(Price))
            _dialogs.SpawnDialogWithData<WordStrengthConfirmationDialogViewModel>();
        else
            WordStrengthMeterTaxonomy.TrackWordStrengthGrantResult(granted: false);
    }

    public void HandleOnPurchaseUsingCoinsConfirmed() =>
        PurchaseBackupPackage().DoNotAwait(Log<WordStrengthUIManager>.Instance);

    /// <summary>The time runs out while the player looks.</summary>
    public void ShowExpiry()
    {
        _meter.MarkExpirySeen();
        GameEventBus.Instance.Dispatch(new WordStrengthHintEvent("gb_meter_expired"));
    }

    /// <summary>What he was told is on its way comes on by itself. Away from the board he keeps it for later.</summary>
    public void OnEvent(JudgedLateEvent eventData)
    {
        if (
            eventData is { Verdict: Verdict.Taken, Errand: var errand }
            && errand.Read<CoinPurchase>() is { } bought
            && bought.Package == _meter.BackupPackage?.PackageIdentifier
        )
            ActivateBought().DoNotAwait(Log<WordStrengthUIManager>.Instance);
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<JudgedLateEvent>(this);
        return Task.CompletedTask;
    }

    private async Task ActivateBought()
    {
        await _economy.FetchCurrentUserInventory();
        if (_meter is { IsEnabled: true, IsActive: false, ActivationType: WordStrengthActivationType.Free })
            await ActivateWordStrengthMeter();
    }

    private async Task PurchaseBackupPackage()
    {
        // Another device may have begun his time while he read the question.
        if (_isPaying || _meter.IsActive)
            return;
        // He has paid before, and the answer has come since.
        if (_meter.ActivationType == WordStrengthActivationType.Free)
        {
            await ActivateWordStrengthMeter();
            return;
        }
        _isPaying = true;
        try
        {
            var purchase = await _economy.PurchasePackage(_meter.BackupPackage, Price);
            _dialogs.SpawnVerdictDialog(purchase.Verdict, refused: "wsmErrorDialog");
            if (!purchase.IsSuccessful)
                WordStrengthMeterTaxonomy.TrackWordStrengthGrantResult(granted: false);
            // Somebody else may have logged in meanwhile, or another device have begun the player's time.
            else if (_meter is { IsActive: false, ActivationType: WordStrengthActivationType.Free })
                await ActivateWordStrengthMeter();
        }
        finally
        {
            _isPaying = false;
        }
    }

    private void CheckAndShowFtue()
    {
        _meter.SetFtueSeen();
        WordStrengthMeterTaxonomy.TrackWordStrengthGameboardFtueSeen();
        GameEventBus.Instance.Dispatch(new WordStrengthMeterFtueEvent());
    }

    private void ShowReminder()
    {
        _meter.UpdateLastSeenReminderTime();
        WordStrengthMeterTaxonomy.TrackWordStrengthReminderTooltipPresented();
        GameEventBus.Instance.Dispatch(new WordStrengthHintEvent("gb_meter_reminder"));
    }
}

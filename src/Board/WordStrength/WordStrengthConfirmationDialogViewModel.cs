/*
 * Shows price and duration from WordStrengthManager, and on consent leaves the purchase to
 * WordStrengthUIManager.
 */
namespace Lexaloo.Board;

/// <summary>Asks before coins are spent for some time with the meter.</summary>
public sealed class WordStrengthConfirmationDialogViewModel : DialogViewModelBase
{
    public int ActivationCost => ModelRoot.WordStrengthManager.BackupPackage?.CoinCost ?? 0;

    public long ActivationDurationSeconds => ModelRoot.WordStrengthManager.ActivationDurationSeconds;

    public void OnConfirmClicked()
    {
        // Starts the purchase without waiting for it, so the dialog closes before the outcome is
        // known.
        ModelRoot.WordStrengthUIManager.HandleOnPurchaseUsingCoinsConfirmed();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Time that begins in another way makes the question pointless, so it closes then too.
        Events.Add(Close, ModelRoot.WordStrengthUIManager.OnActivated);
        NotifyPropertyChanged(nameof(ActivationCost));
        NotifyPropertyChanged(nameof(ActivationDurationSeconds));
    }
}

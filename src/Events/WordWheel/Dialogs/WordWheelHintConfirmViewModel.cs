/*
 * Shows the price of a hint and leaves the deed to the opener: the action passed in runs only when
 * the player agrees, just before the dialog closes, and declining closes it without a call.
 */
namespace Lexaloo.Events;

/// <summary>Tells what a hint costs, before the first that isn't a gift.</summary>
public sealed class WordWheelHintConfirmViewModel : DialogViewModelBase
{
    private Action? _whenAgreed;

    public static int HintCoinCost => ModelRoot.WordWheelManager.Settings.WordWheelHintCost;

    public void OnHintPurchaseButtonClicked()
    {
        _whenAgreed?.Invoke();
        Close();
    }

    public void OnHintPurchaseNoThanksClicked() => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _whenAgreed))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

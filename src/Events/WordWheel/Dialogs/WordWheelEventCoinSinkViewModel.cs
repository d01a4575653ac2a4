/*
 * Confirms a purchase of wheels for coins. The opener passes a price and an action; agreeing runs
 * the action and then closes the dialog, cancelling just closes it. Texts and count depend on
 * whether the event's own wheels are complete.
 */
namespace Lexaloo.Events;

/// <summary>Asks once more before wheels are opened for coins.</summary>
public sealed class WordWheelEventCoinSinkViewModel : DialogViewModelBase
{
    /// <summary>
    /// Stands until the arguments are read, so that CoinCost has an object to ask before then.
    /// </summary>
    private WordWheelPuzzlePricingInfo _price = new(WordWheelPuzzlePaymentType.Invalid);
    private Action? _whenAgreed;

    public string CoinSinkTitle => WordWheel.IsBonus ? "word_wheel_buy_more_title" : "word_wheel_buy_next_title";

    public string CoinSinkMessage => WordWheel.IsBonus ? "word_wheel_buy_more" : "word_wheel_buy_next";

    public int Count =>
        WordWheel.IsBonus ? WordWheel.Settings.NumBonusPuzzlesPerSet : WordWheel.Settings.PuzzlesPerPhase;

    public int CoinCost => _price.CoinCost;

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    public void OnCoinSinkCtaClicked()
    {
        _whenAgreed?.Invoke();
        Close();
    }

    public void OnCoinSinkCancelClicked() => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _price, out _whenAgreed))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

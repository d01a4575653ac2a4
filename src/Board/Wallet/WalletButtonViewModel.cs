/*
 * Adds a pulse to the coin counter, which grows to 1.2 and returns to 1 at each balance event, and
 * opens the mini store on a tap.
 */
namespace Lexaloo.Board;

/// <summary>The player's coins. A tap leads to more of them.</summary>
public sealed class WalletButtonViewModel : CounterViewModel
{
    private Sequence? _pulse;

    public override void OnEvent(CoinBalanceUpdatedEvent eventData)
    {
        base.OnEvent(eventData);
        // Completes a running pulse first, so that two never scale the button at once.
        _pulse?.Kill(complete: true);
        _pulse = new Sequence().Append(Place.ScaleTo(1.2f, 0.12f)).Append(Place.ScaleTo(1, 0.15f));
    }

    public void OnCoinBalanceButtonClicked() =>
        ModelRoot
            .Find<IMiniStore>()
            ?.Show("gameboard", "gb_coin_wallet", EconomyManager.StoreCoinProductId, shouldShowFullStoreButton: true);
}

using System.Globalization;

namespace Lexaloo.Board;

/// <summary>The player's coins in few digits. A tap leads to more of them.</summary>
public sealed class WalletButtonViewModel : ViewModelBase, IEventSubscriber<CoinBalanceUpdatedEvent>
{
    private const int Thousand = 1000;

    private Sequence? _pulse;

    /// <summary>No number before there is one.</summary>
    public string CondensedCoinBalance =>
        ModelRoot.EconomyManager.HasFetchedInventorySinceColdLaunch.IsAwaited ? ""
        : ModelRoot.EconomyManager.CoinBalance is >= Thousand and var many
            ? string.Create(CultureInfo.InvariantCulture, $"{many / Thousand}K")
        : ModelRoot.EconomyManager.CoinBalance.ToString(CultureInfo.InvariantCulture);

    public void OnEvent(CoinBalanceUpdatedEvent eventData)
    {
        ShowBalance();
        _pulse?.Kill(complete: true);
        _pulse = new Sequence().Append(Place.ScaleTo(1.2f, 0.12f)).Append(Place.ScaleTo(1, 0.15f));
    }

    public void OnCoinBalanceButtonClicked() =>
        ModelRoot
            .Find<IMiniStore>()
            ?.Show("gameboard", "gb_coin_wallet", EconomyManager.StoreCoinProductId, shouldShowFullStoreButton: true);

    protected override void HandleModelRootReady()
    {
        Events.Add<CoinBalanceUpdatedEvent>(this);
        Events.Add(ShowBalance, ModelRoot.EconomyManager.HasFetchedInventorySinceColdLaunch);
        Initialize();
    }

    private void ShowBalance() => NotifyPropertyChanged(nameof(CondensedCoinBalance));
}

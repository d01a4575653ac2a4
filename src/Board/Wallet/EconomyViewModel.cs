using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>The coins that the player has.</summary>
public sealed class EconomyViewModel : ViewModelBase, IEventSubscriber<CoinBalanceUpdatedEvent>
{
    private EventHandle<CoinBalanceUpdatedEvent>? _coinsUpdated;

    public string CoinBalance => StringFormatUtility.FormatLong(ModelRoot.EconomyManager.CoinBalance);

    public void OnWalletClick()
    {
        EconomyTaxonomy.TrackCurrencyHudView();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Store);
    }

    public void OnEvent(CoinBalanceUpdatedEvent eventData) => NotifyPropertyChanged(nameof(CoinBalance));

    protected override void HandleModelRootReady()
    {
        GameEventBus.Instance.Subscribe(this, ref _coinsUpdated);
        Initialize();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _coinsUpdated);
        base.OnDestroyed();
    }
}

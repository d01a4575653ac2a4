namespace Lexaloo.Solo;

/// <summary>Offers another move to whoever has none left and misses the target.</summary>
public sealed class LegendaryLadderDesperateBuyViewModel : LegendaryLadderGameDialogViewModel, IBackButtonHandler
{
    private LegendaryLadderUIStatesCoordinator? _coordinator;

    public int CoinCost => Game is null ? 0 : Ladder.GetDesperateBuyCost(Game) ?? 0;

    public bool FreeDesperateBuyAvailable => CoinCost == 0;

    public int PointsToReachTargetScore => TargetScore - (_coordinator?.Simulation.LocalPlayerScore ?? 0);

    public void OnDesperateBuyClicked() => Buy().DoNotAwait(Log<LegendaryLadderDesperateBuyViewModel>.Instance);

    public void OnDesperateBuyRejected()
    {
        LegendaryLadderTaxonomy.TrackPlayerDeclinesDesperateBuy(CoinCost, Game!);
        _coordinator!.RefuseMove().DoNotAwait(Log<LegendaryLadderDesperateBuyViewModel>.Instance);
    }

    /// <summary>The run is at stake, so it takes one of the two buttons.</summary>
    public bool OnBackButton() => true;

    private async Task Buy()
    {
        if (!await ModelRoot.EconomyManager.CanPay(LegendaryLadderManager.PriceOf(CoinCost)) || !this.IsAlive())
            return;
        LegendaryLadderTaxonomy.TrackPlayerBuysOnDesperateBuyScreen(CoinCost, Game!);
        await _coordinator!.BuyMove(CoinCost);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameModel, LegendaryLadderUIStatesCoordinator>(data, out var game, out _coordinator))
            return;
        Take(game);
        base.InitializeInternal(parent, data);
        LegendaryLadderTaxonomy.TrackPlayerViewsDesperateBuyScreen(CoinCost, game);
    }
}

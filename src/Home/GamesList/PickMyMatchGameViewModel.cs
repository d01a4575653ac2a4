namespace Lexaloo.Home;

/// <summary>A game with somebody, by one tap.</summary>
public sealed class PickMyMatchGameViewModel : ViewModelBase
{
    private Task _picking = Task.CompletedTask;
    private bool _wasShown;

    public void CellClicked()
    {
        if (!_picking.IsCompleted)
            return;
        _picking = Pick();
        _picking.DoNotAwait(Log<PickMyMatchGameViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (!_wasShown)
            PickMyMatchTaxonomy.TrackShown();
        _wasShown = true;
    }

    internal static async Task Pick(GameCreateType createType = GameCreateType.OneClickPmm)
    {
        if (await ModelRoot.PickMyMatchUIManager.PickMyMatch(createType) is { } game)
            PickMyMatchTaxonomy.TrackClicked(game);
    }
}

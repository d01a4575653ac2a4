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

    private static async Task Pick()
    {
        if (await ModelRoot.PickMyMatchUIManager.PickMyMatch() is { } game)
            PickMyMatchTaxonomy.TrackClicked(game);
    }
}

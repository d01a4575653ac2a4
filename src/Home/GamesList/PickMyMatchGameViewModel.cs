namespace Lexaloo.Home;

/// <summary>A game with somebody, by one tap.</summary>
public sealed class PickMyMatchGameViewModel : ViewModelBase
{
    private Task _picking = Task.CompletedTask;
    private bool _wasShown;

    /// <summary>The place is kept for it, or for the match of the day, which takes it when the list is next looked at.</summary>
    public static bool IsAwaited => ModelRoot.PickMyMatchUIManager is { IsAwaited: true } or { Items.Count: 0 };

    public void CellClicked()
    {
        if (!_picking.IsCompleted || IsAwaited)
            return;
        _picking = Pick();
        _picking.DoNotAwait(Log<PickMyMatchGameViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add(Show, ModelRoot.DiscoverManager.HasAsked);
        Show();
    }

    private void Show()
    {
        NotifyPropertyChanged(nameof(IsAwaited));
        if (!_wasShown && !IsAwaited)
        {
            _wasShown = true;
            PickMyMatchTaxonomy.TrackShown();
        }
    }

    internal static async Task Pick(GameCreateType createType = GameCreateType.OneClickPmm)
    {
        if (await ModelRoot.PickMyMatchUIManager.PickMyMatch(createType) is { } game)
            PickMyMatchTaxonomy.TrackClicked(game);
    }
}

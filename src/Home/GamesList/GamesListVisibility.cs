namespace Lexaloo.Home;

/// <summary>Tells features which cells of the games list beside it are in sight.</summary>
public sealed class GamesListVisibility : Component
{
    protected override void OnCreated() =>
        Object.Get<ScrollPoolDriver>()!.OnCellVisibilityChanged.Raised += static change =>
            GameEventBus.Instance.Dispatch(new GamesListCellVisibilityChangedEvent(change.Cell, change.IsVisible));
}

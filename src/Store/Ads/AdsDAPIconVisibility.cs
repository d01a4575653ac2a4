namespace Lexaloo.Store;

/// <summary>
/// Where on home a device with ads of its own draws an icon that leads to one. It lies above everything that the game
/// draws, so it shows only while nothing covers home.
/// </summary>
public sealed class AdsDAPIconVisibility : Component
{
    private AdsManager? _ads;
    private DataFlowAction? _update;

    protected override void OnStarted()
    {
        if (ModelRoot.Instance is not { } root || root.Find<AdsManager>() is not { } ads)
            return;
        _ads = ads;
        _update = new(
            Update,
            invokeNow: true,
            ads.IsDravSdkInitialized,
            ads.InlineNotificationShowing,
            root.NavigationManager.CurrentRoute,
            root.DialogManager.IsShowingOverlayDialog
        );
        Display.Resized += Update;
    }

    protected override void OnDestroyed()
    {
        Display.Resized -= Update;
        _update?.Dispose();
        _ads?.HideDap();
    }

    private void Update()
    {
        var root = ModelRoot.Instance!;
        var isOnHome =
            root.NavigationManager.CurrentRoute.Value?.RouteName is NavigationRoute.ColdLaunch or NavigationRoute.Games;
        if (isOnHome && !root.DialogManager.IsShowingOverlayDialog.Value && _ads!.FindDapPlace() is { } place)
        {
            Object.Box!.SizeDelta = place.Size;
            Object.Box.AnchoredPosition = place.Corner;
            ShowAt();
        }
        else
            _ads!.HideDap();
    }

    private void ShowAt()
    {
        var (x, y, width, height) = NativePlace.Of(Object);
        _ads!.ShowDap(x, y, width, height);
    }
}

using System.Numerics;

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
            root.DialogManager.DialogStack.AnyDialogs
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
        if (isOnHome && !root.DialogManager.HasDialogs && _ads!.FindDapPlace() is { } place)
        {
            Object.Box!.SizeDelta = place.Size;
            Object.Box.AnchoredPosition = place.Corner;
            ShowAt();
        }
        else
            _ads!.HideDap();
    }

    // The device counts its own pixels, from the upper left.
    private void ShowAt()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Object.Box!.Corners(corners);
        var camera = Object.Above<Canvas>()?.Root.Camera;
        var (from, to) = (ToScreen(corners[1]), ToScreen(corners[3]));
        var scale = (float)Display.NativeWidth / Display.Width;
        _ads!.ShowDap(
            (int)(from.X * scale),
            (int)((Display.Height - from.Y) * scale),
            (int)((to.X - from.X) * scale),
            (int)((from.Y - to.Y) * scale)
        );

        Vector3 ToScreen(Vector3 corner) => camera?.ToScreen(corner) ?? corner;
    }
}

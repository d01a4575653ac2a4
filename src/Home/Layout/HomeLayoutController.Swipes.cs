using Lexaloo.Common.CrashReports;

namespace Lexaloo.Home;

/// <summary>Lets a finger move the panels, one at a time.</summary>
public sealed partial class HomeLayoutController : IBeginDrag, IDrag, IEndDrag
{
    /// <summary>What ends sooner counts as a flick, however short its way is.</summary>
    private const float FlickSeconds = 0.5f;

    private readonly SlidingTap _tap = new();
    private int? _finger;

    /// <summary>None before the finger moves the panels.</summary>
    private float? _grabPosition;
    private double _grabTime;
    private double _lastListMoved = double.NegativeInfinity;
    private int _wishes;

    public void OnBeginDrag(PointerEvent e)
    {
        if (_finger is not null || !_isInitialized.Value || _movingLists.Count > 0 || e.PressTime <= _lastListMoved)
            return;
        (_finger, _grabPosition, _grabTime) = (e.Finger, null, Clock.RealNow);
        _tap.Begin(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (_finger != e.Finger)
            return;
        var way = WayOf(e);
        if (_tap.Goes(e, isMeant: MathF.Abs(way) >= SlidingTap.LongestWay))
            return;
        if (_grabPosition is null)
        {
            _slide?.Kill();
            LayAll();
        }
        _grabPosition ??= _position;
        // The panels set out from where they are, however far the finger has gone by now.
        way -= Math.Clamp(way, -SlidingTap.LongestWay, SlidingTap.LongestWay);
        MoveTo(Math.Clamp(_grabPosition.Value + Math.Clamp(way / Box!.Area.Width, -1, 1), 0, Tabs.Length - 1));
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (_finger != e.Finger)
            return;
        _finger = null;
        if (_grabPosition is not { } grabbed)
            return;
        var way = WayOf(e);
        var isFlick = Clock.RealNow - _grabTime < FlickSeconds && MathF.Abs(way) >= SlidingTap.LongestWay;
        var target = MathF.Round(isFlick ? grabbed + MathF.Sign(way) : grabbed + way / Box!.Area.Width);
        var index = (int)Math.Clamp(target, 0, Tabs.Length - 1);
        // Another way that ends here leads nobody back.
        _wishes++;
        ScrollToPanel(index);
        GoTo(Tabs[index].NavigationRoute).DoNotAwait(Log<HomeLayoutController>.Instance);
    }

    public void SetScrollRectActiveStatus(object scrollRect, bool isScrolling)
    {
        if (isScrolling)
            _movingLists.Add(scrollRect);
        else if (_movingLists.Remove(scrollRect) && _movingLists.Count == 0)
            _lastListMoved = Clock.RealNow;
    }

    /// <summary>For a tap on a tab.</summary>
    public Task HandleTabPressAsync(NavigationRoute route) =>
        route == Navigation.CurrentRoute.Value?.RouteName ? Task.CompletedTask : GoTo(route);

    // In units, towards the next panel.
    private float WayOf(PointerEvent e) => (e.PressPosition.X - e.Position.X) / Object.Above<Canvas>()!.Root.Scale;

    private async Task GoTo(NavigationRoute route)
    {
        // Another way to a panel ends here.
        _arrival?.TrySetResult(false);
        var wish = ++_wishes;
        while (Navigation.IsNavigating.Value)
            await Navigation.WhenNotNavigating;
        if (wish != _wishes)
        {
            CrashReporter.LeaveBreadcrumb("Home Tab Navigation Cancelled", $"{route}");
            return;
        }
        if (Navigation.CurrentRoute.Value?.RouteName == route || await Navigation.NavigateToAsync(route))
            return;
        if (wish != _wishes)
            return;
        // The panels follow the player, who stays.
        var stays = Array.FindIndex(Tabs, tab => tab.TabName == Navigation.CurrentRoute.Value?.Route.HomeTabName);
        if (stays >= 0)
            await ScrollToPanel(stays);
    }
}

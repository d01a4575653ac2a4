using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>A visit to a screen.</summary>
public sealed class NavigationRouteModel(ProtoNavigationRoute route, NavigationRouteParametersBase? parameters = null)
{
    /// <summary>What has led there.</summary>
    internal Deed? Deed { get; } = Deed.Current;

    /// <summary>Tells its place from others, also once it is over. Each visit to a board is another one.</summary>
    internal object Mark { get; } = route.Route == NavigationRoute.Gameboard ? new() : route.Route;

    /// <summary>To the player's games. After a start they stand there without a way to them.</summary>
    internal bool IsToGames => RouteName is NavigationRoute.Games or NavigationRoute.ColdLaunch;

    /// <summary>Which shows the route, if it is a dialog.</summary>
    internal DialogController? Dialog { get; set; }

    /// <summary>Where the way back leads, if not to where the player came from.</summary>
    internal BackNavigationParams? WayBack { get; set; } = parameters?.BackNavigationParams;

    /// <summary>How far down the player has scrolled there.</summary>
    public float Offset { get; set; }

    /// <summary>What he has chosen to see there, if there are several parts.</summary>
    public object? Part { get; set; }

    public ProtoNavigationRoute Route => route;

    public NavigationRoute RouteName => route.Route;

    public NavigationRouteParametersBase? Parameters => parameters;

    public bool IsDialogNavigationRoute => !string.IsNullOrEmpty(route.DialogId);

    public bool IsHomeTabNavigationRoute => !string.IsNullOrEmpty(route.HomeTabName);

    public void NotifyWillNavigate(NavigationRouteModel? fromNavigationRoute, bool willRootChange) =>
        GameEventBus.Instance.Dispatch(new WillNavigateEvent(this, fromNavigationRoute, willRootChange));

    public void NotifyDidNavigate(NavigationRouteModel? fromNavigationRoute) =>
        GameEventBus.Instance.Dispatch(new DidNavigateEvent(this, fromNavigationRoute));
}

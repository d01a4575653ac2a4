using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Follows links to screens, and makes room for those that others follow.</summary>
public sealed partial class NavigationManager : IDeepLinkHandler, IDeepLinkHelper
{
    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        var route = RouteOf(parameters);
        if (route == NavigationRoute.CreateGame)
            NavigateToNewGame();
        // The feature may not be there.
        else if (GetProtoNavigationRoute(route) is not null)
            NavigateTo(route);
        return Task.CompletedTask;
    }

    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) => WhenInitialized;

    public async Task<bool> WaitForDeepLink(DeepLinkParameters parameters, Task ready)
    {
        // On the title screen he has something else to do first.
        await WhenInitialized;
        await _currentRoute.WhenValueIsAsync(static route => route?.Route.Root is not (null or NavigationRoot.Login));
        await WhenNotNavigating;
        if (!await _dialogManager.WaitFor(ready))
            return false;
        if (LeavesScreen(parameters, RouteOf(parameters)))
            await NavigateToAsync(DefaultRoute);
        return true;
    }

    public Task PostProcessDeepLink(DeepLinkParameters parameters) => Task.CompletedTask;

    private static NavigationRoute RouteOf(DeepLinkParameters parameters) =>
        DeepLinkAPI.NavigationRouteMap.GetValueOrDefault(parameters.LxScreenEnum);

    private bool LeavesScreen(DeepLinkParameters parameters, NavigationRoute route)
    {
        var staysHere =
            route == NavigationRoute.Gameboard && IsOnGameboardRoute
            || parameters.LxScreenEnum == DeepLinkScreen.CommsScreen
            || parameters.LxStayONCurrentScreen == true;
        return !staysHere
            && (
                parameters.LxDismissGameboard
                ?? !IsOnHomeScreen
                    && !IsOnGameboardRoute
                    && parameters.LxPresentModal != true
                    && route != _currentRoute.Value?.RouteName
            );
    }
}

using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Follows links to screens, and makes room for those that others follow.</summary>
public sealed partial class NavigationManager : IDeepLinkHandler, IDeepLinkHelper
{
    /// <summary>Says that the last link leads nowhere, and is of no use where the next one leads.</summary>
    private DialogController? _refusal;

    /// <summary>The link that leads the player just now.</summary>
    private DeepLinkParameters? _leading;

    /// <summary>The feature may not be there.</summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        GetProtoNavigationRoute(RouteOf(parameters)) is not { } row ? LinkGoal.Nowhere
        : row.Route == _currentRoute.Value?.RouteName ? LinkGoal.Here
        : LinkGoal.Elsewhere;

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        var route = RouteOf(parameters);
        if (route == NavigationRoute.CreateGame)
            NavigateToNewGame();
        else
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
        return await _dialogManager.WaitFor(ready);
    }

    public async Task<bool> MakeWay(DeepLinkParameters parameters, LinkGoal goal)
    {
        await WhenNotNavigating;
        var lastRefusal = _refusal;
        _refusal = goal.Refusal is { } refusal ? _dialogManager.SpawnStandardDialog(refusal) : null;
        lastRefusal?.Close();
        if (goal.Refusal is not null)
            return false;
        var route = RouteOf(parameters);
        if (goal != LinkGoal.Elsewhere || !LeavesScreen(parameters, route))
            return true;
        var page = _dialogManager
            .DialogStack.AllDialogs.Select(static dialog => dialog.ViewModel)
            .OfType<IUnfinished>()
            .FirstOrDefault(static page => page.IsUnfinished);
        if (page is not null && await _dialogManager.Ask("LeaveUnfinished") != true)
        {
            page.GoOn();
            return false;
        }
        _leading = parameters;
        _dialogManager.IsLedOn.Value = true;
        _dialogManager.LeaveMessages();
        // What he has open uncovers the tab to which the link leads.
        if (Array.Exists(HomeTabs, tab => tab.NavigationRoute == route))
            await NavigateToAsync(route);
        else
            await NavigateToAsync(DefaultRoute, new BasicNavigationRouteParameters { IsPassing = true });
        return true;
    }

    public Task PostProcessDeepLink(DeepLinkParameters parameters)
    {
        Arrive().DoNotAwait(Log<NavigationManager>.Instance);
        return Task.CompletedTask;

        async Task Arrive()
        {
            await WhenNotNavigating;
            // Another link may have taken its place.
            if (_leading != parameters)
                return;
            _leading = null;
            _dialogManager.IsLedOn.Value = false;
        }
    }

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

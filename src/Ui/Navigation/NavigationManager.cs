using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Brisko.ProtoDB.Expressions;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>
/// Leads the player from screen to screen. A row says where each route lies; the router of that part of the app shows it.
/// One way is gone at a time. What is asked for meanwhile is dropped, unless it is the way back, which is short.
/// </summary>
public sealed partial class NavigationManager
    : InjectableBase,
        INavigationManager,
        INavigationRouter,
        IEventSubscriber<ColdLaunchEvent>
{
    private readonly IProtoDatabase _protoDatabase;
    private readonly LoginManager _login;
    private readonly UserManager _userManager;
    private readonly ExvoManager _exvoManager;
    private readonly IEvalContext _conditions;
    private readonly SceneProtocol _sceneProtocol;
    private readonly DialogManager _dialogManager;
    private readonly IBackButtonManager _backButtonManager;
    private readonly Func<DLCUICoordinator?> _downloads;
    private readonly Dictionary<NavigationRoot, INavigationRouter> _routers = [];
    private readonly Stack<NavigationRouteModel> _navigationStack = [];
    private readonly Observable<bool> _isNavigating = new(false);
    private readonly Observable<NavigationRouteModel?> _currentRoute = new(null);
    private readonly Observable<NavigationRoot> _currentRoot = new(NavigationRoot.None);
    private EventHandle<ColdLaunchEvent>? _coldLaunch;

    /// <param name="conditions">What rows can ask about the player.</param>
    public NavigationManager(
        IProtoDatabase protoDatabase,
        LoginManager login,
        UserManager userManager,
        ExvoManager exvoManager,
        IEvalContext conditions,
        SceneProtocol sceneProtocol,
        DialogManager dialogManager,
        DeepLinkManager deepLinkManager,
        IBackButtonManager backButtonManager,
        Func<DLCUICoordinator?> downloads
    )
    {
        _protoDatabase = protoDatabase;
        _login = login;
        _userManager = userManager;
        _exvoManager = exvoManager;
        _conditions = conditions;
        _sceneProtocol = sceneProtocol;
        _dialogManager = dialogManager;
        _backButtonManager = backButtonManager;
        _downloads = downloads;
        GameEventBus.Instance.Subscribe(this, ref _coldLaunch);
        deepLinkManager.RegisterDeepLinkHandler(DeepLinkHandler.NavigationManager, this);
        deepLinkManager.RegisterDeepLinkHelper(this);
        _currentRoute.ChangedValue += (_, change) => dialogManager.NoteVisit(change.NewValue);
        Init(exvoManager, dialogManager, userManager);
    }

    public IReadOnlyObservable<bool> IsNavigating => _isNavigating;

    /// <summary>What is shown, or about to be.</summary>
    public IReadOnlyObservable<NavigationRouteModel?> CurrentRoute => _currentRoute;

    public IReadOnlyObservable<NavigationRoot> CurrentRoot => _currentRoot;

    public Task WhenNotNavigating => _isNavigating.WhenValueIsFalseAsync();

    public bool IsOnHomeScreen => IsRouteHome(_currentRoute.Value);

    /// <summary>The player is among his games.</summary>
    public bool IsAtGames => _currentRoute.Value?.IsToGames != false;

    public bool IsOnGameboardRoute => IsRouteGameboard(_currentRoute.Value);

    /// <summary>Where nobody else shows a route, only the start of the app may lead.</summary>
    NavigationRoot INavigationRouter.NavigationRoot => NavigationRoot.None;

    public static bool IsRouteGameboard(NavigationRouteModel? route) => route?.RouteName == NavigationRoute.Gameboard;

    public bool IsRouteHome(NavigationRouteModel? route) =>
        route is { Route.Root: NavigationRoot.App }
        && HomeTabConfig?.TabNames.Contains(route.Route.HomeTabName) == true;

    public void RegisterRouter(INavigationRouter router) => _routers[router.NavigationRoot] = router;

    /// <summary>Another router may have taken its place.</summary>
    public void DeregisterRouter(INavigationRouter router)
    {
        if (_routers.GetValueOrDefault(router.NavigationRoot) == router)
            _routers.Remove(router.NavigationRoot);
    }

    public ProtoNavigationRoute? GetProtoNavigationRoute(NavigationRoute route) =>
        _protoDatabase.GetDataByType<ProtoNavigationRoute>().Values.FirstOrDefault(row => row.Route == route);

    public void NavigateTo(NavigationRoute route, NavigationRouteParametersBase? parameters = null) =>
        NavigateToAsync(route, parameters).DoNotAwait(Log<NavigationManager>.Instance);

    /// <summary>To the choice of an opponent, which stands beside the games where there is room.</summary>
    public void NavigateToNewGame() => NavigateTo(SidePane.Exists ? NavigationRoute.Games : NavigationRoute.CreateGame);

    /// <returns>Whether the player is there.</returns>
    public async Task<bool> NavigateToAsync(NavigationRoute route, NavigationRouteParametersBase? parameters = null)
    {
        if (IsGoingBack)
            await WhenNotNavigating;
        if (_isNavigating.Value)
        {
            Log<NavigationManager>.Error(
                $"Cannot NavigateTo while isNavigating is true.  Attempted to navigate to {route}"
            );
            return false;
        }
        return await Navigate(() => NavigateToInternal(route, parameters));
    }

    bool INavigationRouter.ValidateRoute(NavigationRouteModel route) => route.RouteName == NavigationRoute.ColdLaunch;

    async Task<bool> INavigationRouter.NavigateTo(NavigationRouteModel route)
    {
        // Whoever is led on from here needs it.
        if (SceneOf(route.Route.Root) is not null)
            await HomeLayoutController.WhenValueIsNotNullAsync();
        return true;
    }

    public void OnEvent(ColdLaunchEvent eventData) =>
        Navigate(() => NavigateToInternal(NavigationRoute.ColdLaunch, null))
            .DoNotAwait(Log<NavigationManager>.Instance);

    protected override void Dispose(bool disposing)
    {
        GameEventBus.Instance.Unsubscribe(ref _coldLaunch);
        DoLogout();
        _preloadCache.Dispose();
        base.Dispose(disposing);
    }

    private static string? SceneOf(NavigationRoot root) =>
        root switch
        {
            NavigationRoot.Login => "scenes/Login",
            NavigationRoot.App or NavigationRoot.Gameboard => "scenes/PhoneHomeLayout",
            _ => null,
        };

    private async Task<bool> Navigate(Func<Task<bool>> way)
    {
        _isNavigating.Value = true;
        _dialogManager.NoteMove();
        try
        {
            await WhenInitialized;
            var before = _currentRoute.Value;
            if (await way())
                return true;
            StayAtLastPlace(before);
            return false;
        }
        finally
        {
            // What has waited for the player there comes before what comes by itself.
            _dialogManager.LookForPutOff();
            _isNavigating.Value = false;
        }
    }

    /// <summary>A way that fails leaves the player at the last place that is still there, else where it led.</summary>
    private void StayAtLastPlace(NavigationRouteModel? before)
    {
        while (_navigationStack.TryPeek(out var last) && IsGone(last))
            _navigationStack.Pop();
        if (_navigationStack.Count == 0 && _currentRoute.Value is { } reached && !IsGone(reached))
            _navigationStack.Push(reached);
        if (!_navigationStack.TryPeek(out var place))
            return;
        (_currentRoot.Value, _currentRoute.Value) = (place.Route.Root, place);
        if (place != before)
            place.NotifyDidNavigate(before);
    }

    /// <summary>A dialog may close at any time, and a board does so as soon as a way leads out of it.</summary>
    private bool IsGone(NavigationRouteModel place) =>
        place.Dialog is { DialogState: >= DialogLifecycle.AnimatingOut }
        || SceneOf(place.Route.Root) is { } scene && scene != _sceneProtocol.Current
        || place.Route.Root == NavigationRoot.Gameboard && _currentRoot.Value == NavigationRoot.App;

    private Task<bool> NavigateToInternal(NavigationRoute route, NavigationRouteParametersBase? parameters)
    {
        if (GetProtoNavigationRoute(route) is { } row)
            return NavigateToInternal(new NavigationRouteModel(row, parameters), addToStack: true);
        Log<NavigationManager>.Error("Invalid {0}: {1}", nameof(NavigationRoute), route);
        return Task.FromResult(false);
    }

    private async Task<bool> NavigateToInternal(NavigationRouteModel model, bool addToStack)
    {
        var router = _routers.GetValueOrDefault(model.Route.Root, this);
        if (!await IsOpen(model, router))
            return false;

        // The player has closed it, and tapped on at once.
        var isLeft =
            addToStack
            && _navigationStack.TryPeek(out var last)
            && last.Dialog is { DialogState: >= DialogLifecycle.AnimatingOut };
        var previousRoute = _currentRoute.Value;
        var willRootChange = _currentRoot.Value != model.Route.Root;
        if (!await Show(model, router, willRootChange))
            return false;

        if (addToStack)
        {
            if (willRootChange)
                KeepWayBackAcrossBoard(model, previousRoute);
            if (willRootChange || model.Route.Destructive)
                _navigationStack.Clear();
            else if (isLeft)
                _navigationStack.Pop();
            // Whoever is led to the screen that he looks at leaves it but once.
            else if (_navigationStack.TryPeek(out var same) && same.RouteName == model.RouteName)
            {
                _navigationStack.Pop();
                model.WayBack ??= same.WayBack;
            }
            _navigationStack.Push(model);
        }
        if (willRootChange)
            AsyncAssetCache.TriggerCacheEviction(CachePolicy.EvictOnNavigationRootChange);
        model.NotifyDidNavigate(previousRoute);
        return true;
    }

    /// <summary>The way there is known, and what lies at its end has been downloaded.</summary>
    private async Task<bool> IsOpen(NavigationRouteModel model, INavigationRouter router)
    {
        if (model.Parameters?.Validate() == false || !router.ValidateRoute(model))
        {
            Log<NavigationManager>.Error("{0} can't lead to {1}", router.GetType().Name, model.RouteName);
            return false;
        }
        if (await DoDlcCheckpointIfNeeded(model))
            return true;
        Log<NavigationManager>.Error("DLC Checkpoint failed for NavigationRoute: {0}", model.RouteName);
        return false;
    }

    /// <returns>Whether the player sees it.</returns>
    private async Task<bool> Show(NavigationRouteModel model, INavigationRouter router, bool willRootChange)
    {
        try
        {
            model.NotifyWillNavigate(_currentRoute.Value, willRootChange);
            if (SceneOf(model.Route.Root) is { } scene && scene != _sceneProtocol.Current)
                await _sceneProtocol.LoadSceneAsync(scene);
            _currentRoot.Value = model.Route.Root;
            _currentRoute.Value = model;
            return await router.NavigateTo(model);
        }
        catch (Exception e)
        {
            Log<NavigationManager>.Error(e, "Handled exception in {0}", "NavigateTo");
            return false;
        }
    }

    private async Task<bool> DoDlcCheckpointIfNeeded(NavigationRouteModel model) =>
        model.Route.DlcCheckpointLocation is not { } location
        || _downloads() is not { } downloads
        || await downloads.DoDlcCheckpoint(location, model.Route.DlcStatClassValue, retry: () =>
            NavigateTo(model.RouteName, model.Parameters)
        );
}

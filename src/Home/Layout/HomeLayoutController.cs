using Lexaloo.Common.Observables;

namespace Lexaloo.Home;

/// <summary>
/// The home screen: panels side by side, one for each tab, which a finger or a tap on a tab moves. It shows the routes of
/// the app's main part.
/// </summary>
public sealed partial class HomeLayoutController
    : WidgetBase,
        IHomeLayoutController,
        INavigationRouter,
        IBackButtonHandler,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<GameboardClosedEvent>
{
    private readonly TaskCompletionSource _shown = new();
    private readonly Observable<bool> _isInitialized = new(false);
    private readonly Observable<int> _activePanelIndex = new(-1);
    private readonly Observable<bool> _isGameboardClosing = new(false);
    private readonly HashSet<object> _movingLists = [];
    private readonly EventSubscriptions _events = new();

    /// <summary>Shows until the first panel has something to show.</summary>
    [Set]
    public SceneObject? LoadingSpinner { get; set; }

    public Task WhenShown => _shown.Task;

    public IReadOnlyObservable<bool> IsInitialized => _isInitialized;

    public IReadOnlyObservable<int> ActivePanelIndex => _activePanelIndex;

    public NavigationRoot NavigationRoot => NavigationRoot.App;

    private ProtoHomeTab[] Tabs => Navigation.HomeTabs;

    private static NavigationManager Navigation => ModelRoot!.NavigationManager;

    private static BackButtonStack BackKey => ModelRoot!.BackButtonManager.BackButtonStack;

    /// <summary>Which tabs there are may be known later.</summary>
    public bool ValidateRoute(NavigationRouteModel route) =>
        route.IsHomeTabNavigationRoute
            ? !Navigation.HomeTabsInitializationCompleted.Value || Navigation.IsRouteHome(route)
            : route.IsDialogNavigationRoute;

    public async Task<bool> NavigateTo(NavigationRouteModel route)
    {
        var dialogs = ModelRoot!.DialogManager;
        bool isShown;
        if (route.IsHomeTabNavigationRoute)
        {
            // Until all panels are there, the player is where the start has led him.
            if (route.RouteName == NavigationRoute.ColdLaunch && !_isInitialized.Value)
                return true;
            await _isInitialized.WhenValueIsTrueAsync();
            var index = Array.FindIndex(Tabs, tab => tab.TabName == route.Route.HomeTabName);
            if (index < 0)
                return false;
            dialogs.CloseAllEligibleDialogs(animateOut: true);
            if (route.Parameters is BasicNavigationRouteParameters { IsPassing: true })
            {
                ScrollOncePassed(index).DoNotAwait(Log<HomeLayoutController>.Instance);
                return true;
            }
            isShown = await ScrollToPanel(index);
        }
        else
        {
            isShown = await Navigation.ReplaceDialogs(route);
        }
        await _isGameboardClosing.WhenValueIsFalseAsync();
        return isShown;
    }

    /// <summary>Behind the place to which a link leads, unless that is a tab.</summary>
    private async Task ScrollOncePassed(int index)
    {
        await ModelRoot!.DialogManager.WhenNextIsSeen();
        if (this.IsAlive() && (!Navigation.IsOnHomeScreen || Navigation.IsAtGames))
            await ScrollToPanel(index);
    }

    public bool OnBackButton() =>
        _panels.ElementAtOrDefault(_activePanelIndex.Value)?.Get<IBackButtonHandler>()?.OnBackButton() == true;

    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.IsChangingFromRoot(NavigationRoot.Gameboard) && eventData.IsChangingToRoot(NavigationRoot.App))
            _isGameboardClosing.Value =
                eventData.ToNavRoute.Parameters is not BasicNavigationRouteParameters { IsPassing: true };
    }

    public void OnEvent(GameboardClosedEvent eventData)
    {
        _isGameboardClosing.Value = false;
        // The board had the key.
        BackKey.HUDHandler = this;
    }

    protected override void OnStarted()
    {
        _events.Add<WillNavigateEvent>(this);
        _events.Add<GameboardClosedEvent>(this);
        Navigation.RegisterRouter(this);
        Navigation.HomeLayoutController.Value = this;
        BackKey.HUDHandler = this;
        ShowPanels().DoNotAwait(Log<HomeLayoutController>.Instance);
    }

    /// <summary>Nobody tells a hidden screen that the finger has gone.</summary>
    protected override void OnDisabled() => _finger = null;

    protected override void OnDestroyed()
    {
        _events.End();
        foreach (var template in _templates)
            template.Release();
        if (ModelRoot is null)
            return;
        Navigation.DeregisterRouter(this);
        if (Navigation.HomeLayoutController.Value == this)
            Navigation.HomeLayoutController.Value = null;
        if (BackKey.HUDHandler == this)
            BackKey.HUDHandler = null;
    }
}

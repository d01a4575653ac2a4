using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class NavigationManagerTest : DialogTest
{
    private readonly Router _app = new(NavigationRoot.App);
    private readonly Router _board = new(NavigationRoot.Gameboard);
    private readonly Heard<DidNavigateEvent> _visits;

    public NavigationManagerTest()
    {
        _visits = new();
        Views.Template("scenes/PhoneHomeLayout", "<Template box='false'><Object name='DialogRoot'/></Template>");
        Views.Template("scenes/Login", "<Template box='false'/>");
        App.AddRows(
            Row(NavigationRoute.ColdLaunch, NavigationRoot.App),
            Row(NavigationRoute.Login, NavigationRoot.Login),
            Row(NavigationRoute.Games, NavigationRoot.App, destructive: true),
            Row(NavigationRoute.Store, NavigationRoot.App),
            Row(NavigationRoute.InGameEvents, NavigationRoot.App, dialog: "First"),
            Row(NavigationRoute.ClubsDailyPuzzle, NavigationRoot.App, dialog: "Second"),
            Row(NavigationRoute.Gameboard, NavigationRoot.Gameboard)
        );
        Navigation.RegisterRouter(_app);
        Navigation.RegisterRouter(_board);
        _app.Show = route =>
            route.IsDialogNavigationRoute ? Navigation.NavigateToDialog(route, true) : Task.FromResult(true);
    }

    private NavigationManager Navigation => App.Get<NavigationManager>();

    private IEnumerable<string> Visits => _visits.Events.Select(visit => visit.ToRoute.RouteName.ToString());

    private NavigationRoute? Current => Navigation.CurrentRoute.Value?.RouteName;

    protected override void AddManagers(ManagerTable table) => table.AddAllBelowFeatures();

    [Fact]
    public void The_way_back_leads_past_the_screens_that_were_seen()
    {
        Go(NavigationRoute.Games);
        Assert.False(Navigation.OnBackButton());
        Go(NavigationRoute.Store);
        Go(NavigationRoute.InGameEvents);
        Assert.True(Stage.Has("FirstViewModelPanel"));

        // The screen was a dialog, and the way back begins with its end.
        Dialogs.ForceCloseAllDialogs();
        Stage.RunUntil(() => Current == NavigationRoute.Store && !Navigation.IsNavigating.Value);
        Assert.True(Navigation.OnBackButton());
        Stage.RunUntil(() => Current == NavigationRoute.Games);
        Assert.Equal(["Games", "Store", "InGameEvents", "Store", "Games"], Visits);
    }

    [Fact]
    public void Who_closes_a_screen_and_taps_on_at_once_doesnt_come_back_to_it()
    {
        Go(NavigationRoute.Store);
        Go(NavigationRoute.InGameEvents);
        Dialogs.DialogStack.GetDialog<FirstViewModel>()!.Close();
        Go(NavigationRoute.ClubsDailyPuzzle);
        Navigation.Back();
        Stage.RunUntil(() => Current == NavigationRoute.Store && !Navigation.IsNavigating.Value);
        Assert.Equal(["Store", "InGameEvents", "ClubsDailyPuzzle", "Store"], Visits);
    }

    [Fact]
    public void Who_closes_a_screen_before_he_has_quite_arrived_is_led_back_too()
    {
        Go(NavigationRoute.Store);
        var arrival = new TaskCompletionSource();
        _app.Show = async route =>
        {
            var isShown = !route.IsDialogNavigationRoute || await Navigation.NavigateToDialog(route, true);
            await arrival.Task;
            return isShown;
        };
        Navigation.NavigateTo(NavigationRoute.InGameEvents);
        Stage.RunUntil(() => Stage.Has("FirstViewModelPanel"));
        Dialogs.DialogStack.GetDialog<FirstViewModel>()!.Close();
        Stage.Run(1);
        arrival.SetResult();
        Stage.RunUntil(() => Current == NavigationRoute.Store && !Navigation.IsNavigating.Value);
    }

    /// <param name="opensAnew">Or it stays.</param>
    [Theory]
    [InlineData(true, false, "Store InGameEvents InGameEvents Store")]
    [InlineData(true, true, "Store InGameEvents InGameEvents Games")]
    [InlineData(false, false, "Store InGameEvents InGameEvents Store")]
    public void Who_is_led_to_the_screen_that_he_looks_at_leaves_it_once(
        bool opensAnew,
        bool hasOtherWayBack,
        string visits
    )
    {
        _app.Show = route =>
        {
            if (opensAnew)
                Dialogs.CloseAllNonSecondaryScreenDialogs();
            return route.IsDialogNavigationRoute ? Navigation.NavigateToDialog(route, true) : Task.FromResult(true);
        };
        Go(NavigationRoute.Store);
        Go(
            NavigationRoute.InGameEvents,
            new BasicNavigationRouteParameters
            {
                BackNavigationParams = hasOtherWayBack ? new(NavigationRoute.Games, Replace: true) : null,
            }
        );
        Go(NavigationRoute.InGameEvents);
        Dialogs.DialogStack.GetDialog<FirstViewModel>()!.Close();
        Stage.RunUntil(() => Current != NavigationRoute.InGameEvents && !Navigation.IsNavigating.Value);
        Assert.Equal(visits.Split(' '), Visits);
    }

    [Fact]
    public void A_tap_on_the_way_back_isnt_lost()
    {
        Go(NavigationRoute.Games);
        Go(NavigationRoute.Store);
        var shown = new TaskCompletionSource<bool>();
        _app.Show = _ => shown.Task;
        Navigation.Back();
        var tapped = Navigation.NavigateToAsync(NavigationRoute.Store);
        shown.SetResult(true);
        Assert.True(App.Wait(tapped));
        Assert.Equal(NavigationRoute.Store, Current);
    }

    [Fact]
    public void A_dialog_that_closes_with_the_whole_game_leads_nowhere()
    {
        Go(NavigationRoute.Store);
        Go(NavigationRoute.InGameEvents);
        Navigation.DeregisterRouter(_app);
        Dialogs.ForceCloseAllDialogs();
        Stage.Run(1);
        Assert.Equal(["Store", "InGameEvents"], Visits);
        Assert.Empty(TakeErrors());
    }

    [Fact]
    public void A_screen_that_a_dialog_covers_at_once_keeps_nobody_from_the_way_back()
    {
        Go(NavigationRoute.Store);
        Open<SecondViewModel>().Close();
        Navigation.NavigateTo(NavigationRoute.InGameEvents);
        var cover = Dialogs.SpawnDialogWithData<SecondViewModel>()!;
        Stage.RunUntil(() => cover.DialogState == DialogLifecycle.Active);
        Assert.False(Navigation.IsNavigating.Value);
        Assert.Equal(NavigationRoute.InGameEvents, Current);
    }

    [Fact]
    public void Another_part_of_the_app_has_a_history_of_its_own()
    {
        Go(NavigationRoute.Store);
        Go(NavigationRoute.Gameboard);
        Navigation.Back();
        Stage.RunUntil(() => Current == NavigationRoute.Games);
    }

    [Fact]
    public void Whatever_goes_wrong_on_the_way_the_player_is_where_the_screen_is()
    {
        Go(NavigationRoute.Store);
        _board.Show = _ => Task.FromResult(false);
        Assert.False(App.Wait(Navigation.NavigateToAsync(NavigationRoute.Gameboard)));
        _board.Show = _ => throw new InvalidOperationException("no board");
        Assert.False(App.Wait(Navigation.NavigateToAsync(NavigationRoute.Gameboard)));
        Assert.False(App.Wait(Navigation.NavigateToAsync(NavigationRoute.ClubsReport)));
        Assert.Equal((NavigationRoute.Store, NavigationRoot.App), (Current, Navigation.CurrentRoot.Value));
        Assert.Equal(["Store"], Visits);
        Assert.Equal(2, TakeErrors().Length);
        Go(NavigationRoute.Games);
    }

    [Theory]
    [InlineData("InGameEvents", "Store")]
    [InlineData("InGameEvents ClubsDailyPuzzle", "Store")]
    [InlineData("Gameboard", "Games")]
    public void Whoever_doesnt_get_back_from_a_screen_that_has_gone_isnt_there_any_more(string left, string reached)
    {
        Go(NavigationRoute.Store);
        foreach (var route in left.Split(' '))
            Go(Enum.Parse<NavigationRoute>(route));
        _app.Show = _ => Task.FromResult(false);
        if (Dialogs.HasDialogs)
            Dialogs.ForceCloseAllDialogs();
        else
            Navigation.Back();
        Stage.Run(1);
        Assert.Equal((reached, NavigationRoot.App), ($"{Current}", Navigation.CurrentRoot.Value));
        Assert.False(Navigation.IsNavigating.Value);
    }

    [Fact]
    public void One_way_is_gone_at_a_time()
    {
        var shown = new TaskCompletionSource<bool>();
        _app.Show = _ => shown.Task;
        var first = Navigation.NavigateToAsync(NavigationRoute.Store);
        Assert.False(App.Wait(Navigation.NavigateToAsync(NavigationRoute.Games)));
        Assert.False(Navigation.CanGoBack());
        shown.SetResult(true);
        Assert.True(App.Wait(first));
        Assert.Single(TakeErrors());
    }

    [Theory]
    [InlineData(true, "Store InGameEvents Games")]
    [InlineData(false, "Store InGameEvents Store Games")]
    public void A_screen_may_lead_back_to_another_one(bool replace, string visits)
    {
        Go(NavigationRoute.Store);
        Go(
            NavigationRoute.InGameEvents,
            new BasicNavigationRouteParameters { BackNavigationParams = new(NavigationRoute.Games, Replace: replace) }
        );
        Navigation.Back();
        Stage.RunUntil(() => Current == NavigationRoute.Games && !Navigation.IsNavigating.Value);
        Assert.Equal(visits.Split(' '), Visits);
    }

    /// <param name="from">Where the player was before he opened the screen that the board leads back to.</param>
    [Theory]
    [InlineData(NavigationRoute.Store, true, NavigationRoute.Store)]
    [InlineData(NavigationRoute.Store, false, NavigationRoute.Games)]
    [InlineData(NavigationRoute.Games, true, NavigationRoute.Games)]
    public void Who_comes_back_from_boards_to_a_screen_goes_on_back_as_before(
        NavigationRoute from,
        bool hasSeenScreen,
        NavigationRoute reached
    )
    {
        Go(from);
        if (hasSeenScreen)
            Go(NavigationRoute.InGameEvents);
        for (var game = 0; game < 2; game++)
        {
            var back = new BackNavigationParams(NavigationRoute.InGameEvents, Replace: true);
            Go(NavigationRoute.Gameboard, new BasicNavigationRouteParameters { BackNavigationParams = back });
            Navigation.Back();
            Stage.RunUntil(() => Current == NavigationRoute.InGameEvents && !Navigation.IsNavigating.Value);
        }
        Navigation.Back();
        Stage.RunUntil(() => Current == reached && !Navigation.IsNavigating.Value);
    }

    [Fact]
    public void A_link_leads_to_its_screen_from_home()
    {
        App.AddRows(
            new ProtoDeepLink
            {
                Id = "Navigate",
                Action = "navigate",
                DeepLinkHandler = DeepLinkHandler.NavigationManager,
            }
        );
        Go(NavigationRoute.Gameboard);
        const string Link = "?lx_action=navigate&lx_screen=store&lx_user_authentication_not_required=true";
        var done = App.Get<DeepLinkManager>().HandleLink($"{Link}&lx_wait_for_optimizations=false");
        App.Until(() => done.IsCompleted && Current == NavigationRoute.Store);
        Assert.Equal(["Gameboard", "Games", "Store"], Visits);
    }

    private static ProtoNavigationRoute Row(
        NavigationRoute route,
        NavigationRoot root,
        bool destructive = false,
        string? dialog = null
    ) =>
        new()
        {
            Id = $"{route}Route",
            Route = route,
            Root = root,
            Destructive = destructive,
            DialogId = dialog,
        };

    private void Go(NavigationRoute route, NavigationRouteParametersBase? parameters = null) =>
        Assert.True(App.Wait(Navigation.NavigateToAsync(route, parameters)));

    private sealed class Router(NavigationRoot root) : INavigationRouter
    {
        public Func<NavigationRouteModel, Task<bool>> Show { get; set; } = _ => Task.FromResult(true);

        public NavigationRoot NavigationRoot => root;

        public bool ValidateRoute(NavigationRouteModel route) => true;

        public Task<bool> NavigateTo(NavigationRouteModel route) => Show(route);
    }
}

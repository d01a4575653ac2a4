/*
 * Drives the panels of the home screen by taps, swipes, navigation and the way to and from a
 * board, and checks which panel is left in sight. The constructor lays out three tabs, Games,
 * Friends and Store in that order, each with a template that holds a panel and a list. Each test
 * calls Start, which opens Friends. Tap and Swipe act and then run the app for a second so that
 * the panels come to rest, after which Shown names the visible panel and Route the current route.
 */
using System.Numerics;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

public sealed class HomeLayoutTest : IDisposable
{
    private static readonly string[] Names = ["Games", "Friends", "Store"];

    private readonly TestApp _app = new(
        table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddFeaturesBeside<PersonalGoalsListUIManager>()
                .AddHome(),
        device: Device.Window1280 with
        {
            Width = 450,
            Height = 860,
        }
    );
    private readonly TestViews _views;

    public HomeLayoutTest()
    {
        _views = new TestViews(_app.Stage);
        _app.AddRows(
            new ProtoHomeTabConfig
            {
                Id = "Tabs",
                TabIds = [.. Names.Select(name => $"{name}HomeTab")],
                TabNames = [.. Names],
                StartingTabId = "FriendsHomeTab",
                Priority = 100,
            },
            Row(NavigationRoute.ColdLaunch, "Friends")
        );
        // The contents are 5000 high in a list of 200, so a drag leaves plenty of room to coast.
        _views.Template(
            "List",
            "<Template size='300 200'><Clip2D/><Picture/><LiteScrollRect viewport='.' contents='#Contents'/><HomeLayoutSwipeBlocker/><Object name='Contents' at='stretch-top' size='0 5000'/></Template>"
        );
        // Each name is reused for the template, the route, the row ids and the panel, so it has to
        // be a NavigationRoute as well, or Enum.Parse throws.
        foreach (var (index, name) in Names.Index())
        {
            var route = Enum.Parse<NavigationRoute>(name);
            _views.Template(
                name,
                $"<Template at='fill' model='PanelViewModel'><Picture/><Object name='{name}Panel' at='center' size='99 99'><Picture color='#FF0000'/></Object><Use template='List' name='{name}List' at='top'/></Template>"
            );
            _app.AddRows(
                Row(route, name),
                new ProtoHomeTab
                {
                    Id = $"{name}HomeTab",
                    TabName = name,
                    TabNameLocKey = $"tab_{name}",
                    PrefabPath = name,
                    NavigationRoute = route,
                    SelectedSprite = "icons/storefront",
                    UnSelectedSprite = "icons/storefront",
                }
            );
        }
    }

    public void Dispose()
    {
        _views.Dispose();
        _app.Dispose();
    }

    [Fact]
    public void Taps_and_fingers_lead_to_the_neighbours()
    {
        Start();
        Assert.Equal("Friends", Shown);
        Tap("StoreHomeTab");
        Assert.Equal(("Store", NavigationRoute.Store), (Shown, Route));

        Swipe(-200);
        Assert.Equal("Store", Shown);
        Swipe(200);
        Assert.Equal(("Friends", NavigationRoute.Friends), (Shown, Route));
        // A flick is short, and a slow finger has to go half the way.
        Swipe(40);
        Assert.Equal(("Games", NavigationRoute.Games), (Shown, Route));
        // The finger rests for a second before it lifts, so no speed is left and distance decides:
        // 100 is less than half of the 450 wide window, and Games stays.
        _app.Stage.Put("GamesPanel", finger: 0);
        _app.Stage.Move(new Vector2(-100, 0), finger: 0);
        _app.Run(1);
        _app.Stage.Lift(finger: 0);
        _app.Run(1);
        Assert.Equal("Games", Shown);
        Assert.Equal(0, _app.Stage.Find("Games").Box!.AnchoredPosition.X);
    }

    [Fact]
    public void On_the_way_to_a_distant_tab_nothing_else_runs_past()
    {
        Start();
        Tap("GamesHomeTab");
        foreach (
            var (tab, from, to) in new[] { ("StoreHomeTab", "Games", "Store"), ("GamesHomeTab", "Store", "Games") }
        )
        {
            // What is in sight is gathered after each frame, so a Friends panel that passes for a
            // single frame would fail the comparison.
            var seen = new HashSet<string>();
            _app.Stage.Tap(tab);
            for (var frames = 0; frames < 30; frames++)
            {
                _app.Stage.Frame();
                seen.UnionWith(Seen);
            }
            Assert.Equal(new[] { from, to }.Order(), seen.Order());
            Assert.Equal((to, 0), (Shown, _app.Stage.Find(to).Box!.AnchoredPosition.X));
        }
        // A finger that catches the panels on their way finds the neighbours there.
        _app.Stage.Tap("StoreHomeTab");
        // Ten frames in, Store is already the goal, so the swipe to the right leads to its left
        // neighbour, Friends.
        _app.Stage.Frame(10);
        Swipe(200);
        Assert.Equal(("Friends", NavigationRoute.Friends), (Shown, Route));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void Whoever_taps_on_a_tab_between_two_that_pass_sees_neither_jump(int frames)
    {
        Start();
        Tap("GamesHomeTab");
        _app.Stage.Tap("StoreHomeTab");
        _app.Stage.Frame(frames);
        // Positions are taken just before and just after the tap, with no frame asked for in
        // between. The gap between both panels has to stay the same within 1, and Games may shift
        // by at most 150, so panels that are thrown across the screen are caught.
        var (games, store) = (Find("Games"), Find("Store"));
        _app.Stage.Tap("FriendsHomeTab");
        Assert.Equal(store - games, Find("Store") - Find("Games"), tolerance: 1);
        Assert.InRange(Find("Games") - games, -150, 150);
        _app.Run(1);

        float Find(string name) => _app.Stage.Find(name).Box!.AnchoredPosition.X;
        Assert.Equal(("Friends", 0), (Shown, _app.Stage.Find("Friends").Box!.AnchoredPosition.X));
    }

    [Fact]
    public void Who_is_led_elsewhere_has_let_go_of_the_panels()
    {
        Start();
        Tap("StoreHomeTab");
        _app.Stage.Put("StorePanel", finger: 0);
        _app.Stage.Move(new Vector2(-100, 0), finger: 0);
        // The route changes while the finger is still down; its later move and its lift must not
        // pull the panels away from Games.
        _app.Get<NavigationManager>().NavigateTo(NavigationRoute.Games);
        _app.Stage.Frame(5);
        _app.Stage.Move(new Vector2(-10, 0), finger: 0);
        _app.Stage.Lift(finger: 0);
        _app.Run(1);
        Assert.Equal(("Games", NavigationRoute.Games), (Shown, Route));
    }

    [Fact]
    public void A_tap_that_slides_a_little_is_a_tap()
    {
        Start();
        var taps = 0;
        _app.Stage.Find("FriendsPanel").Add<BasicButton>().OnTap.Raised += () => taps++;
        // Counts add up over the three drags: 15 and -25 still tap the button, giving 1 and 2,
        // while -40 moves to Store and leaves the count at 2.
        foreach (var (way, count, shown) in new[] { (15, 1, "Friends"), (-25, 2, "Friends"), (-40, 2, "Store") })
        {
            Swipe(way);
            Assert.Equal((count, shown), (taps, Shown));
        }
    }

    [Fact]
    public void While_a_list_coasts_no_finger_moves_the_panels()
    {
        Start();
        // The drag sets the list coasting, which blocks the first swipe; after five seconds it has
        // come to rest and the same swipe works.
        _app.Stage.Drag("FriendsList", new Vector2(0, 150));
        Swipe(-200);
        Assert.Equal("Friends", Shown);
        _app.Run(5);
        Swipe(-200);
        Assert.Equal("Store", Shown);
    }

    [Fact]
    public void A_tab_says_what_is_new_behind_it()
    {
        Start();
        var store = _app.Stage.Stage.Find("Store")!.Get<PanelViewModel>()!;
        store.SetBadgeTypeText(120);
        Assert.Equal("99+", _app.Stage.Text("StoreHomeTab/Badge"));
        store.SetBadgeTypeBlankDot();
        Assert.True(_app.Stage.Has("StoreHomeTab/Dot"));
        Assert.False(_app.Stage.Has("StoreHomeTab/Number"));
    }

    [Fact]
    public void Where_no_way_leads_the_panels_return_to_the_player()
    {
        using var expected = new RecordedLog();
        Start();
        // The row gets the id ToStore like the one from the constructor and sends Store to a tab
        // that does not exist, so the swipe finds no way.
        _app.AddRows(Row(NavigationRoute.Store, "Nowhere"));
        Swipe(-200);
        Assert.Equal("Friends", Shown);
    }

    [Fact]
    public void Home_hides_behind_the_board_and_has_the_back_key_again_after_it()
    {
        _ = _app.Get<ExternalAssetManager>();
        var games = _app.Get<GameUIManager>();
        _app.ShowUIRoot();
        Start();
        var back = _app.Get<BackButtonManager>().BackButtonStack;
        var game = _app.Wait(
            _app.Get<GamesManager>().CreateStandardGame(new HqxId(1002), GameCreateType.Discover, GameType.Classic)
        )!;
        // A window that is widened or narrowed meanwhile finds home in its new size.
        foreach (var (width, height, tabs) in new[] { (820, 1180, 600), (450, 860, 375) })
        {
            // Each round enters the board in one size and leaves it in another, first from 450 to
            // 820, then back to 450.
            var entering = games.EnterGame(game, "test", showChat: false);
            _app.Run(1);
            _app.Until(() => entering.IsCompleted);
            _app.Run(6);
            Assert.Null(Shown);
            Assert.NotSame(Home, back.HUDHandler);
            Display.SetSize(width, height, fullScreen: false);
            _app.Run(1);

            _app.Stage.Tap("Header/Back");
            _app.Run(2);
            // The way back from a board leads to Games, though the app started on Friends.
            Assert.Equal("Games", Shown);
            Assert.Same(Home, back.HUDHandler);
            // Friends has to lie exactly one panel width to the right of Games, which fails if the
            // positions still follow the old window.
            Assert.Equal(
                (_app.Stage.Find("Games").Box!.Area.Width, tabs),
                (
                    _app.Stage.Stage.Find("Friends")!.Box!.AnchoredPosition.X,
                    _app.Stage.Find("GamesHomeTab").Parent!.Box!.Area.Width
                )
            );
            Assert.True(_app.Stage.CanTap("GamesPanel"));
        }

        var again = games.EnterGame(game, "test", showChat: false);
        _app.Until(() => again.IsCompleted);
        _app.Run(6);
        _app.Get<NavigationManager>().NavigateTo(NavigationRoute.Store);
        // The wait ends once the panel is in sight, and its position is read with no further frame
        // asked for, so a panel still sliding in would not be at 0.
        _app.Until(() => _app.Stage.Has("StorePanel"));
        // No other tab runs past below the board that leaves.
        Assert.Equal(0, _app.Stage.Find("Store").Box!.AnchoredPosition.X);
    }

    private void Start()
    {
        _app.Get<NavigationManager>();
        // The lambda builds the answer when the request comes, so it reads the id that the login
        // has by then.
        _app.Answers.Answer("get_pellow_stats", _ =>
            (200, $$$"""{"{{{_app.Get<LoginManager>().HqxId}}}_WordGame":{"totalMoves":3}}""")
        );
        _app.Play();
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        _app.Until(() => Home?.IsInitialized.Value == true);
        _app.Run(0.1);
    }

    private void Tap(string tab)
    {
        _app.Stage.Tap(tab);
        _app.Run(1);
    }

    private void Swipe(float by)
    {
        _app.Stage.Drag($"{Shown}Panel", new Vector2(by, 0));
        _app.Run(1);
    }

    /// <summary>
    /// Null while no panel is in sight, as behind the board. Two at once make SingleOrDefault
    /// throw, so use Seen while panels move.
    /// </summary>
    private string? Shown => Seen.SingleOrDefault();

    private IEnumerable<string> Seen => Names.Where(name => _app.Stage.Describe().Contains($"{name}Panel"));

    private NavigationRoute? Route => _app.Get<NavigationManager>().CurrentRoute.Value?.RouteName;

    private IHomeLayoutController? Home => _app.Get<NavigationManager>().HomeLayoutController.Value;

    /// <summary>
    /// The id comes from the route alone, so a second row for a route has the id of the first.
    /// </summary>
    private static ProtoNavigationRoute Row(NavigationRoute route, string tab) =>
        new()
        {
            Id = $"To{route}",
            Route = route,
            Root = NavigationRoot.App,
            HomeTabName = tab,
            Destructive = true,
        };

    public sealed class PanelViewModel : ScreenViewModel;
}

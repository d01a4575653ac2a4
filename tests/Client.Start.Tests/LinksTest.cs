/*
 * Sends deep links and a tapped goal through the running game and waits until navigation has come
 * to the right route. Both tests first log in as a guest and wait for home, as the model root and
 * its managers are taken from the running game.
 */
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class LinksTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_leads_to_its_screen()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var root = ModelRoot.Instance!;
        (string Screen, NavigationRoute Route)[] links =
        [
            ("gameboard_next_game_or_create_game", NavigationRoute.CreateGame),
            ("leaderboard", NavigationRoute.Standings),
            ("your_move_or_create_game", NavigationRoute.CreateGame),
            ("games_list&lx_section=your_move_section", NavigationRoute.Games),
            ("create_game", NavigationRoute.CreateGame),
            ("profile_inventory", NavigationRoute.PlayerProfile),
            ("profile&lx_edit=1", NavigationRoute.EditProfile),
        ];
        // The wait below looks only at the current route, so two neighbours in the list must not
        // share one: the second would pass without having moved. That is why the three links to
        // CreateGame stand apart.
        foreach (var (screen, route) in links)
        {
            _ = root.DeepLinkManager.HandleLink($"?lx_action=navigate&lx_screen={screen}");
            _game.Until(() => root.NavigationManager.CurrentRoute.Value?.RouteName == route);
            _game.Settle();
        }
        // Covers the routes that no link above visits: apart from the two left out, whatever the
        // map can yield must be known to the navigation manager.
        Assert.All(
            DeepLinkAPI.NavigationRouteMap.Values.Except([NavigationRoute.Manager, NavigationRoute.Conditional]),
            route => Assert.NotNull(root.NavigationManager.GetProtoNavigationRoute(route))
        );
        _ = root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=profile");
        _game.Tap("Who/Frames");
        _game.Until(() => _game.Stage.HasText("No frame"));
    }

    [Fact]
    public void A_goal_leads_to_where_it_is_reached()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var root = ModelRoot.Instance!;
        // The challenge may come after home has opened, and the goals are shown only once it is
        // there.
        _game.Until(() => root.RewardsPassManager.HasActiveChallenge);
        root.PersonalGoalsListUIManager.ShowPersonalGoals();
        _game.Tap("SeasonStart/Begin");
        _game.Tap("Goal_01");
        // The route alone isn't enough: the list from which the goal was tapped must also have
        // gone.
        _game.Until(() => root.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.CreateGame);
        _game.Until(() => !_game.Stage.Has("Season/List"));
    }
}

/*
 * Follows links into the app and checks where the player ends up: at a board, in the dialog for a
 * new game, or still at the games with a message. The constructor opens the home screen first, and
 * Follow hands a link to DeepLinkManager and lets the app run until it has been dealt with and the
 * screen has settled.
 */
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Home;

public sealed class GameLinksTest : IDisposable
{
    private static readonly HqxId Partner = new(1002);

    private readonly TestApp _app = new(static table => table.AddHomeScreen());

    public GameLinksTest()
    {
        _app.Get<GameUIManager>();
        HomeScreen.Open(_app);
    }

    private GamesManager Games => _app.Get<GamesManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_link_to_a_game_opens_it_and_one_to_its_player_finds_it()
    {
        var game = _app.Wait(Games.CreateStandardGame(Partner, GameCreateType.Discover, GameType.Classic))!;
        game.HasAcceptedInvite = true;
        Follow($"?lx_action=game&lx_game_id={game.Id}");
        Assert.Equal(game.Id, _app.Get<GameboardManager>().ActiveGameId.Value);

        // The game with this partner exists already, so the link has to find it. A single active
        // game afterwards shows that none was created.
        Follow($"?lx_action=create&lx_find_game=true&lx_opponent_id={Partner.Value}");
        Assert.Equal(game.Id, _app.Get<GameboardManager>().ActiveGameId.Value);
        Assert.Single(Games.ActiveGames);
    }

    [Fact]
    public void A_link_to_a_player_asks_whether_to_play()
    {
        // The game is created just to learn the opponent's account id, which this link takes
        // instead of the HqxId.
        var other = _app.Wait(Games.CreateStandardGame(Partner, GameCreateType.Discover, GameType.Classic))!.Opponent!;
        Follow($"?lx_action=navigate&lx_screen=create_game_dialog&lx_opponent_id={other.BriskoAccountId}");
        Assert.True(_app.Stage.Has("CreateGameDialog/Play"));
    }

    [Theory]
    [InlineData("?lx_action=game&lx_game_id=404", "This isn’t open now")]
    [InlineData("?lx_action=create&lx_opponent_id={0}", "That’s you!")]
    public void A_link_without_a_game_says_so_and_leads_nowhere(string link, string told)
    {
        // Puts the player's own id in place of {0}. The link without a placeholder passes through
        // unchanged.
        Follow(string.Format(link, _app.Get<LoginManager>().HqxId.Value));
        Assert.True(_app.Get<NavigationManager>().IsAtGames);
        Assert.True(_app.Stage.HasText(told));
        Assert.Empty(Games.ActiveGames);
    }

    private void Follow(string link)
    {
        var followed = _app.Get<DeepLinkManager>().HandleLink(link);
        _app.Run(1);
        _app.Until(() => followed.IsCompleted);
        _app.Run(2);
    }
}

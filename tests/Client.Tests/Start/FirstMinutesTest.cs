using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class FirstMinutesTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend) { OffersFirstOpponents = true };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_is_led_into_the_first_games()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("StartGameOpponent_02");
        _game.Tap("StartGameDialog/Play");
        _game.Tap("StartGameConfirm/Ok");
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star."));
        Assert.Equal(2, ModelRoot.Instance!.GamesManager.ActiveGames.Count());
    }
}

namespace Lexaloo.Tests;

public sealed class StartTest : IDisposable
{
    private readonly TestGame _game = new();

    [Fact]
    public void A_guest_comes_home_and_is_known_at_the_next_start()
    {
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Play as a guest"));
        _game.Stage.Tap(text: "Play as a guest");
        _game.Until(() => _game.Stage.HasText("New game"));

        _game.Open();
        _game.Until(() => _game.Stage.HasText("New game"));
    }

    public void Dispose() => _game.Dispose();
}

namespace Lexaloo.Tests;

public sealed class WonBoxTest : IDisposable
{
    private TestGame? _game;

    public void Dispose() => _game?.Dispose();

    /// <summary>Where the real-time connection doesn't get through, the back end is asked.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whose_stars_bring_a_box_is_led_to_it_from_the_result(bool hasLine)
    {
        var deed = Deeds.Find("the stars of a solo game");
        _game = deed.MakeGame();
        _game.CutsLine = () => !hasLine;
        deed.Begin(_game);
        deed.Tap(_game);
        _game.Until(() => _game.Stage.Has("ToLadder"));
        _game.Stage.Run(1);
        Assert.Equal("Open your prize", _game.Stage.Text("NextText"));
    }
}

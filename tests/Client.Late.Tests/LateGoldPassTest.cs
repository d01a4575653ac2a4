namespace Lexaloo.Tests;

public sealed class LateGoldPassTest : IDisposable
{
    private TestGame? _game;

    public void Dispose() => _game?.Dispose();

    [Fact]
    public void Who_buys_it_is_thanked_with_the_second_answer_and_reads_what_waits()
    {
        const float Way = 1.5f;
        var deed = Deeds.Find("the gold pass");
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.AwaitAnswers();
        SlowLine.Steady = Way;
        deed.Tap(_game);
        var tapped = _game.Clock.GetUtcNow();
        _game.Until(() => _game.Stage.HasText("It’s yours!"));
        Assert.InRange((_game.Clock.GetUtcNow() - tapped).TotalSeconds, 0, 5 * Way);
        Assert.True(_game.Stage.HasText("Prizes waiting for you: 6"));
    }
}

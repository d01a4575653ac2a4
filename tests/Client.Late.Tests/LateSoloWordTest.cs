using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class LateSoloWordTest : IDisposable
{
    private TestGame? _game;

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData("the last word of a solo game")]
    [InlineData("the last word on the ladder")]
    public void Whose_word_comes_after_the_end_of_its_game_is_told_once_and_with_whom_he_played(string word)
    {
        var deed = Deeds.Find(word);
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Settle();
        var opponent = _game.Stage.Text("Header/Opponent/Name");
        _game.NextCut = static _ => Cut.BeforeRequest;
        deed.Tap(_game);
        _game.Stage.Run(2);
        _game.Settle();
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(10));
        using var expected = new RecordedLog();
        _game.Open();
        var told = new Heard<GameBecameOutOfSyncEvent>();
        _game.Until(() => told.Count > 0 && ModelRoot.Instance is { MovesManager.HasSomethingToSend: false });
        _game.Settle();
        Assert.True(Assert.Single(told.Events).WasOver);
        _game.Until(() => _game.Stage.HasText($"Your game with {opponent}"));
    }
}

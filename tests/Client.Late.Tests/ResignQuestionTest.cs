using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class ResignQuestionTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_is_asked_whether_he_gives_up_reads_that_he_loses_as_soon_as_it_is_so()
    {
        _game.BeginFirstGame();
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        _game.Tap("Tools/More");
        _game.Tap("Menu/Resign");
        _game.Until(() => _game.Stage.HasText("You haven’t both moved yet, so this game counts for nobody."));
        BoardPlay.Hurry(_game);
        _game.Until(() => _game.Stage.HasText("Your opponent wins, whatever the score."));
    }
}

using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;

namespace Lexaloo.Tests;

public sealed class AdsWithoutConnectionTest : IDisposable
{
    private readonly TestGame _game = new();
    private readonly BadLine _line;

    public AdsWithoutConnectionTest() =>
        _line = Task.Run(() => BadLine.Start(() => _game.Backend.Address, seed: 3)).GetAwaiter().GetResult();

    private static bool IsIdle => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle;

    public void Dispose()
    {
        _game.Dispose();
        Task.Run(async () => await _line.DisposeAsync()).GetAwaiter().GetResult();
    }

    [Fact]
    public void No_move_waits_for_a_card()
    {
        (_line.Badness, _game.Address) = (0, _line.Address);
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(static () => IsIdle && ModelRoot.Instance!.AdsManager.IsDravSdkInitialized.Value);
        _line.Badness = 1;
        BoardPlay.LayWord();
        _game.Tap("Tools/Play");

        _game.Until(() => BoardPlay.Board.Simulation.Game is GameModel { LocalPlayerDidMove: true });
        _game.Stage.RunUntil(static () => IsIdle);
        Assert.False(_game.Stage.Has("AdWait"));
        _line.Badness = 0;
    }
}

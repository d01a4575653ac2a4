namespace Lexaloo.Tests;

public sealed class LostConnectionTest : IDisposable
{
    // Each request that fails is logged.
    private readonly RecordedLog _expected = new();
    private readonly TestGame _game = new();

    public void Dispose()
    {
        _game.Dispose();
        _expected.Dispose();
    }

    [Fact]
    public void Whoever_loses_the_connection_among_his_games_still_sees_them()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Back();
        _game.UntilHome();
        Assert.True(_game.Stage.HasText("Hoot"));
        _game.NextCut = static _ => Cut.Offline;
        _game.Until(() => _game.Stage.Has("OfflineOverlay"));
        _game.Settle();
        Assert.True(_game.Stage.HasText("Hoot"));
        _game.NextCut = static _ => Cut.None;
        _game.Until(() => !_game.Stage.Has("OfflineOverlay"));
        _game.Settle();
        Assert.True(_game.Stage.HasText("Hoot"));
    }
}

using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What became of a reminder waits until the player is among his games again.</summary>
public sealed class PutOffMessageTest : IDisposable
{
    private const string Message = "On its way";

    private readonly RecordedLog _expected = new();
    private readonly TestGame _game;

    public PutOffMessageTest()
    {
        var deed = Deeds.Find("a reminder");
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.CloseGreetings();
        Cut("/nudge");
        deed.Tap(_game);
    }

    public void Dispose()
    {
        _game.Dispose();
        _expected.Dispose();
    }

    [Fact]
    public void Whoever_leaves_his_board_as_the_connection_is_away_reads_it_then()
    {
        _game.TapText("New game");
        _game.TapText("Solo ladder");
        _game.TapText("Got it");
        _game.Tap("LadderCell_06/Card/Line/Play");
        _game.Until(static () => BoardPlay.IsIdle);
        AwaitMessage();
        _game.LayWord();
        _game.NextCut = static _ => Tests.Cut.Offline;
        _game.Tap("Tools/Play");
        _game.TapText("Back to games");
        _game.Stage.Run(2);
        Assert.False(_game.Stage.HasText("Back to games"));
        Cut("/nudge");
        _game.Until(() =>
        {
            // What greets him comes first.
            if (_game.Stage.Has("InAppDialog"))
                _game.Back();
            return _game.Stage.HasText(Message);
        });
    }

    [Fact]
    public void Elsewhere_he_reads_the_same_of_something_else_and_then_not_again()
    {
        _game.Tap("FriendsHomeTab");
        AwaitMessage();
        Cut("/hqx/");
        _game.Tap("FriendCell_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.HasText(Message));
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => !_game.Stage.HasText(Message));
        _game.Back();
        _game.UntilHome();
        _game.CloseGreetings();
        Assert.False(_game.Stage.HasText(Message));
    }

    [Fact]
    public void On_his_way_past_his_games_to_a_new_one_he_does_not_read_it()
    {
        _game.Tap("FriendsHomeTab");
        AwaitMessage();
        SlowLine.Steady = 0.5;
        _ = ModelRoot.Instance!.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1002");
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText(Message));
            return BoardPlay.IsIdle && !_game.Stage.Has("StartOfGame");
        });
        _game.Settle();
        Assert.False(_game.Stage.HasText(Message));
        _game.Back();
        _game.Until(() => _game.Stage.HasText(Message));
    }

    private void AwaitMessage()
    {
        _game.Stage.Run(40);
        Assert.False(_game.Stage.HasText(Message));
    }

    private void Cut(string lost) =>
        _game.NextCut = url => url.Contains(lost, StringComparison.Ordinal) ? Tests.Cut.BeforeRequest : Tests.Cut.None;
}

using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class DeleteAccountTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static LoginManager Login => ModelRoot.Instance!.LoginManager;

    [Fact]
    public void Who_deletes_his_account_in_the_middle_of_a_game_begins_anew()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        var before = Login.HqxId;
        _game.Stage.Run(2);
        _game.Back();

        _game.Tap("Bar/Profile");
        _game.Tap("MyProfile/Settings");
        _game.Until(() => _game.Stage.Has("SettingsScreen/Panel"));
        _game.Settle();
        _game.Stage.Drag("SettingsScreen/Panel", new(0, 500));
        _game.Stage.Run(2);
        _game.TapText("Delete my account");
        _game.TapText("Continue");
        // One of them waits on the solo ladder.
        _game.Until(() => _game.Stage.HasText("You resign the games you’re playing: 2."));
        // No account, no experiments.
        using var expected = new RecordedLog();
        _game.TapText("Delete forever");
        _game.Until(() => _game.Stage.HasText("The account is deleted"));
        _game.TapText("OK");
        _game.Until(() => _game.Stage.HasText("Play as a guest") && !Login.IsInLogoutFlow.Value);
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("Nobody to play with yet"));
        Assert.NotEqual(before, Login.HqxId);
    }

    [Fact]
    public void Whoever_has_deleted_it_elsewhere_reads_so_here_and_nothing_of_what_he_has_begun()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
        _game.Until(() => _game.Stage.Has("CreateGameDialog/Play"));
        _game.Settle();
        using var expected = new RecordedLog();
        _game.Backend.Do(static call => call.Forget(Login.HqxId));
        SlowLine.Steady = 1;
        _game.Stage.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.HasText("The account is deleted"));
        for (var i = 0; i < 50; i++)
        {
            _game.Stage.Run(0.2f);
            Assert.True(_game.Stage.CanTapText("OK") && !_game.Stage.HasText("On its way"));
        }
        _game.Stage.Tap(text: "OK");
        _game.Stage.Run(1);
        Assert.False(_game.Stage.CanTap("GamesHomeTab"));
        _game.Until(() => _game.Stage.CanTap("Sheet/Guest"));
    }

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }
}

using Brisko.Core.Net;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class OfflineLogoutTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static LoginManager Login => ModelRoot.Instance!.LoginManager;

    [Fact]
    public void Who_logs_out_without_a_connection_is_told_what_it_costs_and_can_log_in_later()
    {
        _game.Open();
        _game.LogIn("ann@example.com");
        _game.UntilHome();
        // Otherwise the game may cover its settings before they are used.
        ModelRoot.Instance!.Plenk.Get<NetStatusBase>().StopPeriodicCheck();
        _game.Tap("Bar/Profile");
        _game.Tap("MyProfile/Settings");
        _game.Until(() => _game.Stage.Has("SettingsScreen/Panel"));
        _game.Settle();
        _game.Stage.Drag("SettingsScreen/Panel", new(0, 300));
        _game.Stage.Run(2);

        _game.ReplaceBackend(() =>
        {
            _game.Stage.Drag("SettingsScreen/Panel", new(0, 150));
            _game.Stage.Run(2);
            _game.TapText("Show me in the standings");
            _game.TapText("Leave");
            _game.Settle();
            _game.Stage.Drag("SettingsScreen/Panel", new(0, 500));
            _game.Stage.Run(2);
            _game.TapText("Log out");
            _game.Tap("StandardDialog/Primary");
            _game.Until(() => _game.Stage.HasText("Not everything is saved"));
            _game.Tap("StandardDialog/Primary");
            _game.Until(() => _game.Stage.Has("Guest") && !Login.IsInLogoutFlow.Value);
            _game.Tap("Guest");
            _game.TapText("OK");
        });
        _game.Tap("Guest");
        _game.UntilHome();
    }

    public void Dispose() => _game.Dispose();
}

using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class FullPurseTest : IDisposable
{
    private readonly TestGame _game = new(
        TestContent.With(
            ("lxo2_economy_sources", "coin_cap_enabled", "true"),
            ("lxo2_economy_sources", "coin_cap_amount", "150")
        )
    );

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_whose_purse_is_full_is_asked_for_his_address()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
            {
                for (var gift = 0; gift < 3; gift++)
                    call.Feature<Wallet>().Give(call, player, "season_coins_20", $"gift {gift}");
            })
            .Finish();

        _game.Open();
        _game.UntilHome();
        _game.Until(static () => ModelRoot.Instance!.PopupEventsTriggersManager.IsStartOver);
        _game.Tap("FriendsHomeTab");
        _game.Settle();
        _game.Tap("GamesHomeTab");

        _game.Until(() => _game.Stage.HasText("Your purse is full"));
    }
}

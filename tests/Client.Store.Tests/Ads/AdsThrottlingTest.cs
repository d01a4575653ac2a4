using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Store;

namespace Lexaloo.Tests;

public sealed class AdsThrottlingTest : IDisposable
{
    private const string Rules = """{"classic": {"min_ads_viewed": 1, "customized_ads_experience": [2, 3]}}""";

    private readonly TestGame _game = new(
        TestContent.With(("lxo3_ads_throttling", "enabled", "true"), ("lxo3_ads_throttling", "config", Rules))
    );

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Cards_come_after_as_many_moves_as_the_rules_say_once_the_player_has_seen_one()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("Tools/Play"));
        var throttling = ModelRoot.Instance!.Get<AdsThrottlingManager>();
        var game = ModelRoot.Instance.GamesManager.Games.Single(game => game.Id == BoardPlay.Board.Simulation.Game.Id);
        _game.PlayWord(game);
        Assert.Null(throttling.IsInterstitialDue(game));

        throttling.CountCard(game);
        var due = "";
        for (var move = 0; move < 8; move++)
        {
            GameEventBus.Instance.Dispatch(new MoveMade(game));
            due += throttling.IsInterstitialDue(game) == true ? "S" : "-";
        }

        Assert.Equal("S--S---S", due);
    }
}

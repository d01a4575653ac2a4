using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Goals;

namespace Lexaloo.Tests;

public sealed class DailyChallengeTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static DailyChallengeManager Challenge => ModelRoot.Instance!.DailyChallengeManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_word_leads_to_the_next_board_and_the_last_one_to_the_box()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.Tap("DailyChallengeModeCard");
        var coins = Wealth();
        while (!Challenge.IsChallengeComplete)
        {
            var board = Challenge.NextGame!;
            _game.Until(() =>
                ModelRoot.Instance!.GameboardManager.ActiveGameId.Value == board.GameModel.Id && BoardPlay.IsIdle
            );
            Assert.Equal("One good word for this board", _game.Stage.Text("LastMove"));
            _game.LayWord();
            _game.Tap("Tools/Play");
            _game.Until(() => Challenge.NextGame != board);
        }
        _game.Tap("Buttons/Continue");
        _game.Until(() => _game.Stage.HasText("Done for today!"));
        _game.Tap("Buttons/Ok");
        _game.Until(() => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value is null);
        Assert.NotEqual(coins, Wealth());
        Assert.False(Challenge.ShouldShowOnGamelist);
    }

    /// <summary>All that may be in the box.</summary>
    private static (int, int, int) Wealth() =>
        ModelRoot.Instance!.EconomyManager is var wallet
            ? (
                wallet.CoinBalance,
                wallet.GetRemainingUses("tile_swap_plus"),
                wallet.GetRemainingUses("word_finder_product")
            )
            : default;
}

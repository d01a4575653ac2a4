using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The player has spent what he has on another device, of which this one hasn't heard yet.</summary>
public sealed class SpentElsewhereTest : IDisposable
{
    private static readonly Belonging[] Purses = [Belonging.Coins, Belonging.ClubCoins];

    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    /// <summary>Whatever he can pay for.</summary>
    public static TheoryData<string> All =>
        [
            .. from deed in Deeds.All
            where deed.Name == "tickets" || deed.Brings.Any(static one => one.Count < 0 && Purses.Contains(one.Of))
            select deed.Name,
        ];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Who_pays_is_led_to_more_and_waits_until_then(string name)
    {
        var game = Tap(name, Wallet.Coins, EconomyManager.GuildsCoin);
        var hasWaited = false;
        game.Until(() =>
        {
            Assert.False(game.Stage.HasText("That didn’t work"), "He doesn't read why.");
            var isWaiting = game.Stage.Has("LoadingPage");
            var isLed = Array.Exists(["More coins", "Not enough coins", "Coins for your club’s place"], words =>
                game.Stage.HasText(words)
            );
            // Its title comes up with it.
            var isComing = game.Stage.Has("MiniStore");
            Assert.True(isLed || isComing || isWaiting || !hasWaited, "He is free before he knows why.");
            hasWaited |= isWaiting;
            return isLed;
        });
    }

    [Fact]
    public void Who_uses_a_helper_that_is_gone_stays_at_his_board()
    {
        var game = Tap("letters swapped within a turn", EconomyManager.StoreSwapPlusProductId);
        using (var flashes = new Flashes(game))
        {
            // So "One moment…" has just come.
            SlowLine.Steady = 0.3;
            game.Until(() => game.Stage.HasText("No helper left"));
            Assert.Equal("", flashes.Describe());
        }
        game.Tap("StandardDialog/Primary");
        game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        Assert.False(game.Stage.HasText("This game has to catch up"));
        // The next one has its price there.
        var purse = ModelRoot.Instance!.EconomyManager;
        game.Until(() => purse.GetRemainingUses(EconomyManager.StoreSwapPlusProductId) == 0);
    }

    [Fact]
    public void Who_buys_tickets_as_they_come_from_another_device_reads_that_he_has_them()
    {
        var deed = Deeds.Find("tickets");
        var game = _game = deed.MakeGame();
        deed.Begin(game);
        game.HasFasterTwin = true;
        deed.Tap(game);
        game.Until(() => game.Stage.HasText("Ready to play"));
        game.AwaitAnswers();
        Assert.False(game.Stage.HasText("That didn’t work"));
    }

    [Theory]
    [InlineData("a paid run on the ladder")]
    [InlineData("a solo game for a ticket")]
    public void Who_wants_a_game_that_has_just_begun_on_another_device_sits_down_at_it(string name)
    {
        var deed = Deeds.Find(name);
        var game = _game = deed.MakeGame();
        deed.Begin(game);
        var last = BoardPlay.Board.Simulation.Game;
        game.HasFasterTwin = true;
        deed.Tap(game);
        game.Until(() =>
        {
            Assert.False(game.Stage.HasText("That didn’t work"));
            deed.Hurry?.Invoke(game);
            return BoardPlay.IsIdle && BoardPlay.Board.Simulation.Game != last;
        });
    }

    [Fact]
    public void A_clue_that_he_has_paid_for_elsewhere_has_no_price_here()
    {
        var game = _game = new TestGame();
        game.Open();
        game.Tap("Guest");
        game.BeginFirstGame();
        var root = ModelRoot.Instance!;
        var player = root.UserManager.CurrentUserId.Value;
        const string clue = EconomyManager.StoreWordFinderProductId;
        game.Backend.Do(call =>
                call.Data.Run($"update inventory set count = 0 where player = {player} and product = {clue}")
            )
            .Finish();
        root.EconomyManager.FetchCurrentUserInventory();
        game.Until(() => Button() == PowerupButtonState.OutOfPowerup);
        var begun = (GameModel)BoardPlay.Board.Simulation.Game;
        game.Backend.Do(call =>
            {
                var stored = call.Feature<GameStore>().Find(call, begun.Id!.Value)!;
                stored.Data.LastWordclueMoveIndex = begun.CurrentMoveIndex;
                // There it was about a better word than he would get here.
                stored.Data.AverageWordScore = 90;
                call.Feature<GameStore>().Save(call, stored);
            })
            .Finish();
        _ = root.GamesManager.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
        game.Until(() => Button() == PowerupButtonState.SuperChargeActivated);
        game.Settle();
        Assert.DoesNotContain(
            "30",
            game.Stage.Find("Helpers/WordClue").Below<TextGraphic>().Select(static text => text.Text)
        );
        // It is the word that he finds when he comes back to the board.
        var word = root.WordClueManager.WordClue!.PieceMoves.ToList();
        game.Open(link: $"?lx_action=game&lx_game_id={begun.Id}");
        game.Until(static () => BoardPlay.IsIdle && ModelRoot.Instance!.WordClueManager.WordClue is not null);
        Assert.Equal(ModelRoot.Instance!.WordClueManager.WordClue!.PieceMoves, word);

        PowerupButtonState Button() =>
            game.Stage.Find("Helpers/WordClue").Above<WordClueButtonViewModel>()!.ButtonState;
    }

    /// <param name="spent">What is gone just before he taps.</param>
    private TestGame Tap(string name, params string[] spent)
    {
        var deed = Deeds.Find(name);
        var game = _game = deed.MakeGame();
        var isUntold = false;
        game.CutsLine = () => isUntold;
        deed.Begin(game);
        game.AwaitAnswers();
        isUntold = true;
        var player = ModelRoot.Instance!.UserManager.CurrentUserId.Value;
        game.Backend.Do(call =>
            {
                foreach (var product in spent)
                    call.Data.Run($"update inventory set count = 0 where player = {player} and product = {product}");
            })
            .Finish();
        SlowLine.Steady = 1;
        deed.Tap(game);
        return game;
    }
}

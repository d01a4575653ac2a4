using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class WatchToEarnTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void Two_scenes_a_day_bring_coins_on_home_and_one_beside_the_gift()
    {
        var coins = OpenWithCard();

        TapCard();
        WatchScene();
        _game.Until(() => _game.Stage.Has("WatchAgain"));
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 5);
        Assert.False(_game.Stage.Has("Watch"));

        _game.Stage.Run(1);
        _game.Tap("WatchAgain");
        WatchScene();
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 10);
        _game.Until(() => _game.Stage.HasText("Here you go!"));
        _game.Stage.Run(1);
        Assert.False(_game.Stage.HasText("That was the last video for today."));
        _game.Back();
        _game.Settle();

        Root.WatchToEarnUIManager.FindOffer(WatchToEarnSurfacingPoint.DailyBonus)!();
        WatchScene();
        _game.Until(() => _game.Stage.HasText("That was the last video for today."));
    }

    [Fact]
    public void The_scene_beside_the_gift_isnt_called_the_last_one_while_home_offers_another()
    {
        OpenWithCard();
        Root.WatchToEarnUIManager.FindOffer(WatchToEarnSurfacingPoint.DailyBonus)!();
        WatchScene();
        _game.Until(() => _game.Stage.HasText("Here you go!"));
        _game.Stage.Run(1);
        Assert.False(_game.Stage.HasText("That was the last video for today."));
        _game.Back();
        _game.UntilCard(() => _game.Stage.Has("Watch"));
    }

    [Fact]
    public void A_scene_that_is_left_early_gives_nothing_and_the_next_one_comes_the_next_day()
    {
        var coins = OpenWithCard();
        TapCard();
        _game.Until(() => _game.Stage.HasText("then 5 coins are yours"));
        _game.Until(() => _game.Stage.Has("AdScreen/Close"));
        _game.Stage.Tap("AdScreen/Close");
        _game.Tap("AdQuestion/Stop");
        _game.Until(() => !_game.Stage.Has("AdScreen/Room"));
        _game.Stage.Run(1);
        Assert.Equal(coins, Root.EconomyManager.CoinBalance);
        Assert.Equal(0, Root.WatchToEarnUIManager.CardCount);

        _game.Clock.Jump(TimeSpan.FromDays(1));
        _game.Open();
        _game.UntilHome();
        _game.Until(() => Root.WatchToEarnUIManager.CardCount == 1);
    }

    [Fact]
    public void A_scene_waits_while_nobody_sees_the_window()
    {
        OpenWithCard();
        TapCard();
        _game.Until(() => _game.Stage.HasText("then 5 coins are yours"));
        _game.Stage.Stage.Notices.Pause(true);
        _game.Stage.Run(30);
        _game.Stage.Stage.Notices.Pause(false);
        _game.Stage.Run(1);
        Assert.True(_game.Stage.HasText("then 5 coins are yours"));
        _game.Until(() => _game.Stage.HasText("5 coins are yours!"));
    }

    [Fact]
    public void Who_has_seen_a_scene_gets_his_coins_though_the_game_is_killed_then()
    {
        var coins = OpenWithCard();
        TapCard();
        _game.Until(() => _game.Stage.HasText("then 5 coins are yours"));
        _game.Clock.Jump(TimeSpan.FromSeconds(10));
        _game.Until(() => _game.Stage.HasText("5 coins are yours!"));
        _game.Kill(static _ => true);

        _game.Open();

        _game.Until(() => _game.Stage.HasText("Here you go!"));
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 5);

        _game.Until(() => _game.Stage.Has("WatchAgain"));
        _game.Stage.Run(1);
        _game.Tap("WatchAgain");
        WatchScene();
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 10);
        _game.Until(() => _game.Stage.HasText("Here you go!"));
    }

    [Fact]
    public void A_scene_that_cant_be_had_leaves_its_card_for_later()
    {
        OpenWithCard();
        // As if it hadn't loaded yet.
        Root.AdsManager.DravManager.RewardedAds.Destroy("scene");
        _game.NextCut = static address =>
            address.Contains("selectAds", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        TapCard();
        _game.Until(() => _game.Stage.HasText("No video right now"));
        Assert.Equal(1, Root.WatchToEarnUIManager.CardCount);
    }

    [Fact]
    public void A_scene_outlives_another_window_and_ends_with_the_log_out()
    {
        OpenWithCard();
        TapCard();
        _game.Until(() => _game.Stage.HasText("then 5 coins are yours"));
        Display.SetSize(900, 700, fullScreen: false);
        _game.Until(() => _game.Stage.Has("AdScreen/Close"));
        _game.Back();
        _game.Until(() => _game.Stage.Has("AdQuestion/Panel"));
        _game.Back();
        _game.Until(() => !_game.Stage.Has("AdQuestion/Panel"));
        _game.Back();
        _game.Until(() => _game.Stage.Has("AdQuestion/Panel"));
        Display.SetSize(375, 812, fullScreen: false);

        var loggingOut = Root.LoginManager.Logout();
        _game.Until(() => loggingOut.IsCompleted && _game.Stage.Has("Guest"));
        _game.Until(() => !_game.Stage.Has("AdQuestion/Panel") && !_game.Stage.Has("AdScreen/Room"));
        Assert.Null(Root.BackButtonManager.BackButtonStack.InputDisablerHandler);

        _game.Tap("Guest");
        var coins = AwaitCard();
        TapCard();
        WatchScene();
        _game.Until(() => _game.Stage.Has("WatchAgain"));
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 5);
    }

    [Fact]
    public void What_a_scene_has_brought_comes_with_the_connection_to_whoever_stays_at_his_games()
    {
        var coins = OpenWithCard();
        TapCard();
        _game.Until(() => _game.Stage.HasText("then 5 coins are yours"));
        _game.NextCut = static _ => Cut.BeforeRequest;
        WatchScene();
        _game.Until(() => _game.Stage.HasText("Your prize is waiting"));
        _game.NextCut = static _ => Cut.None;
        _game.TapText("OK");
        _game.Until(() => _game.Stage.HasText("Here you go!"));
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 5);
    }

    /// <param name="way">How long each way of a request takes. The popups of the start wait for two seconds.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void What_a_scene_has_brought_too_late_comes_with_the_next_start(double way)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Until(static () => Root.EconomyManager.CoinBalance > 0);
        var (player, coins) = (Root.UserManager.CurrentUserId, Root.EconomyManager.CoinBalance);
        _game.Close();
        _game.Backend.Do(call =>
            call.Feature<Wallet>()
                .AddClaimable(call, player, "ad_coins", "ad late", new() { ClaimType = new(ClaimType.WatchToEarn) })
        );

        SlowLine.Steady = way;
        _game.Open();

        _game.Until(() => _game.Stage.HasText("Here you go!"));
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 5);
    }

    /// <returns>What the player has.</returns>
    private int OpenWithCard()
    {
        _game.Open();
        _game.Tap("Guest");
        return AwaitCard();
    }

    private int AwaitCard()
    {
        _game.UntilHome();
        _game.UntilCard(() => _game.Stage.Has("Watch"));
        _game.Stage.Run(1);
        return Root.EconomyManager.CoinBalance;
    }

    /// <summary>What comes late may push it out of sight.</summary>
    private void TapCard() => _game.UntilCard(() => _game.Stage.CanTap("Watch") && _game.Stage.Tap("Watch"));

    private void WatchScene()
    {
        _game.Until(() => _game.Stage.HasText("then 5 coins are yours"));
        _game.Stage.Run(11);
        _game.Clock.Jump(TimeSpan.FromSeconds(10));
        _game.Tap("AdScreen/Close");
    }
}

using System.Text.RegularExpressions;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>On a slow line, too, the player sees soon that his tap has counted.</summary>
public sealed partial class SignsTest : IDisposable
{
    private const string Page = "One moment…";
    private const string Wallet = "Info/Wallet";

    /// <summary>Half a second, and the page has to come in.</summary>
    private const float Soon = 0.7f;

    // Whatever is still asked when the game ends is logged.
    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    public static TheoryData<string> All => [.. Deeds.All.Select(static deed => deed.Name)];

    private TestGame Game => _game!;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game?.Dispose();
        _expected.Dispose();
    }

    [Fact]
    public void Who_pays_on_a_slow_line_is_told_to_wait_and_pays_once()
    {
        var deed = Begin("a word meter");
        var coins = ModelRoot.Instance!.EconomyManager.CoinBalance;
        SlowLine.Steady = 1.5;
        deed.Tap(Game);
        Game.Stage.Run(0.2f);
        Assert.False(Game.Stage.CanTap(Wallet) || Game.Stage.HasText(Page));
        Game.Stage.Run(Soon);
        Assert.True(Game.Stage.HasText(Page));
        Game.Until(() => !Game.Stage.HasText(Page));
        Game.Settle();
        Assert.True(Game.Stage.CanTap(Wallet));
        Assert.Equal((true, coins - 15), (IsMeterOn, ModelRoot.Instance!.EconomyManager.CoinBalance));
    }

    [Fact]
    public void A_quick_answer_needs_no_page()
    {
        var deed = Begin("a word meter");
        var hasFlickered = false;
        Game.Stage.Passed += () => hasFlickered |= Game.Stage.HasText(Page);
        SlowLine.Steady = 0.1;
        deed.Tap(Game);
        Game.Until(static () => IsMeterOn);
        Game.Settle();
        Assert.False(hasFlickered);
    }

    [Fact]
    public void Who_wants_to_buy_is_told_to_wait_but_not_while_the_store_asks_him()
    {
        _game = new TestGame();
        Deeds.Begin(Game);
        Game.Tap("StoreHomeTab");
        SlowLine.Steady = 1.5;
        Game.Tap("CoinPack_01/Buy");
        Game.Stage.Run(Soon);
        Assert.True(Game.Stage.HasText(Page));
        Game.Until(() => Game.Stage.CanTap("PurchaseSheet/Screen/Panel/Buy"));
        Game.Stage.Run(Soon);
        Assert.False(Game.Stage.HasText(Page));
        Game.Stage.Tap("PurchaseSheet/Screen/Panel/Buy");
        Game.Stage.Run(Soon);
        Assert.True(Game.Stage.HasText(Page));
    }

    [Fact]
    public void Who_has_paid_for_the_gold_pass_is_not_asked_to_buy_it_until_he_is_thanked()
    {
        var deed = Begin("the gold pass");
        var isAskedAgain = false;
        SlowLine.Steady = 1.5;
        deed.Tap(Game);
        Game.Stage.Passed += () => isAskedAgain |= Game.Stage.CanTap("PassPurchase/Screen/Panel/Buy");
        Game.Until(() => Game.Stage.HasText("It’s yours!"));
        Assert.False(isAskedAgain);
    }

    [Fact]
    public void What_was_bought_takes_the_place_of_the_page_at_once()
    {
        var deed = Begin("pieces of a tile style");
        SlowLine.Steady = 1.5;
        deed.Tap(Game);
        Game.Until(() => Game.Stage.HasText(Page));
        Game.Until(() => !Game.Stage.Has("LoadingPage"));
        Assert.True(Game.Stage.Has("PurchaseSuccess"));
    }

    [Fact]
    public void Who_has_his_ticket_before_he_closes_the_video_waits_for_nothing()
    {
        Begin("tickets");
        Game.Until(static () => ModelRoot.Instance!.AdsManager.IsRewardedAdLoaded());
        SlowLine.Steady = 1.5;
        Game.TapText("1 ticket for a video");
        Game.Stage.Run(17);
        Game.Stage.Tap("AdScreen/Close");
        Game.Stage.Run(Soon);
        Assert.False(Game.Stage.HasText(Page));
        Assert.True(Game.Stage.HasText("Ready to play"));
    }

    [Fact]
    public void Who_looks_around_while_his_first_helpers_come_waits_for_nothing()
    {
        _game = new TestGame();
        SlowLine.Steady = 1.5;
        Game.Open();
        Game.Tap("Guest");
        Game.Until(() => Game.Stage.CanTap("FriendsHomeTab"));
        var hasWaited = false;
        Game.Stage.Passed += () => hasWaited |= Game.Stage.HasText(Page);
        while (ModelRoot.Instance!.EconomyManager.GetRemainingUses(EconomyManager.StoreWordFinderProductId) == 0)
        {
            Game.Stage.Tap("FriendsHomeTab");
            Game.Stage.Run(0.5f);
            Game.Stage.Tap("GamesHomeTab");
            Game.Stage.Run(0.5f);
        }
        Assert.False(hasWaited);
    }

    [Fact]
    public void Who_is_welcomed_to_his_first_club_does_not_wait_for_its_coins()
    {
        _game = new TestGame();
        Game.OpenClubs();
        Game.Tap("ClubCard_01/Join");
        Game.Until(() => Game.Stage.Has("ClubWelcome/Ok"));
        SlowLine.Steady = 1.5;
        Game.Tap("ClubWelcome/Ok");
        Game.Stage.Run(Soon);
        Assert.False(Game.Stage.HasText(Page));
    }

    [Fact]
    public void Who_leaves_the_standings_waits_for_nothing()
    {
        _game = new TestGame();
        Deeds.Begin(Game);
        Game.Tap("Bar/Profile");
        Game.Tap("MyProfile/Settings");
        Deeds.ScrollTo(Game, "Show me in the standings", "SettingsScreen/Panel");
        Game.AwaitAnswers();
        var hasWaited = false;
        Game.Stage.Passed += () => hasWaited |= Game.Stage.HasText(Page);
        SlowLine.Steady = 0.4;
        Game.TapText("Show me in the standings");
        Game.TapText("Leave");
        Game.Stage.Run(3);
        Assert.False(hasWaited);
    }

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void Something_changes_soon_after_a_tap(string name)
    {
        var deed = Begin(name);
        var before = Look();
        Game.Stage.Run(Soon);
        // The mascot breathes, and clocks go on.
        var restless = Look().Except(before).Select(PlaceOf).ToHashSet();
        before = Look();
        var (colors, had) = (FindColors(), deed.Count(Game));
        SlowLine.Steady = 1.5;
        deed.Tap(Game);
        Game.Stage.Run(Soon);
        // It may have lain below what he has tapped on.
        if (Game.Stage.HasText(Page))
            return;
        var now = Look();
        var signs = now.Except(before);
        // Where he has it at once, what he has tapped on may only close, or change its colour.
        if (deed.IsDone(Game, had))
            signs = signs.Concat(before.Except(now)).Concat(FindColors().Except(colors));
        Assert.Contains(signs, line => !restless.Contains(PlaceOf(line)));
    }

    /// <summary>A wheel on the button that he has tapped says nothing that the page doesn't.</summary>
    [Theory]
    [InlineData("a report")]
    [InlineData("an invited friend")]
    [InlineData("the gold pass")]
    [InlineData("a clue for coins")]
    [InlineData("letters swapped for coins")]
    public void One_sign_says_that_he_waits(string name)
    {
        var deed = Begin(name);
        SlowLine.Steady = 1.5;
        deed.Tap(Game);
        Game.Stage.Run(Soon);
        Assert.True(Game.Stage.HasText(Page));
        Assert.Single(Look(), static line => line.Contains("pictures/spinner", StringComparison.Ordinal));
    }

    private static bool IsMeterOn => ModelRoot.Instance!.WordStrengthManager.IsActive;

    private Deed Begin(string name)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        deed.Begin(Game);
        Game.Settle();
        return deed;
    }

    /// <summary>What can be touched isn't seen.</summary>
    private string[] Look() =>
        [.. Game.Stage.Describe().Split('\n').Select(static line => Touchability().Replace(line, ""))];

    /// <summary>Of whatever takes a click.</summary>
    private string[] FindColors() =>
        [
            .. Game
                .Stage.FindButtons()
                .SelectMany(static button => button.Below<Picture>())
                .Select(static picture => $"{picture.Object.Path}  {picture.Color}"),
        ];

    private static string PlaceOf(string line) => line.Split("  ")[0];

    [GeneratedRegex(@" \[(touchable|can't be touched).*")]
    private static partial Regex Touchability();
}
